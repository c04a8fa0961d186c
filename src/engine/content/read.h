#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

class AnimationCurve;
class ContentNode;
class ContentReader;
class Gradient;
struct Color;
struct Quaternion;
struct Rect;
struct Vector2;
struct Vector2Int;
struct Vector3;
struct Vector3Int;
struct Vector4;

/// Each reads one value of a content file. What doesn't fit is an `Error` with file and line.
/// A type of another room takes part by a `ReadValue` of its own in its namespace.
void ReadValue(bool& value, const ContentNode& node, ContentReader& reader);
void ReadValue(int& value, const ContentNode& node, ContentReader& reader);
void ReadValue(int64_t& value, const ContentNode& node, ContentReader& reader);
void ReadValue(float& value, const ContentNode& node, ContentReader& reader);
void ReadValue(std::string& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Vector2& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Vector3& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Vector4& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Vector2Int& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Vector3Int& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Rect& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Color& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Quaternion& value, const ContentNode& node, ContentReader& reader);
void ReadValue(AnimationCurve& value, const ContentNode& node, ContentReader& reader);
void ReadValue(Gradient& value, const ContentNode& node, ContentReader& reader);

}  // namespace engine
