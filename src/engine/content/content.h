#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class ContentNode;
class GameObject;

/// Reads scenes and prefabs from the files under `content/`.
class Content {
public:
    static bool HasScene(std::string_view name);
    /// The root objects, which belong to nobody yet. Raises an error with file and line.
    static std::vector<std::unique_ptr<GameObject>> ReadScene(std::string_view name);

    /// What the file of a prefab says, or null when there is none. It is read once, then kept.
    static const ContentNode* FindPrefab(std::string_view name);

    /// What content files mean by `$name`: the text that `content/look.yaml` has under the name, or
    /// null.
    static const std::string* FindLook(std::string_view name);

    /// The folder that holds all content: the shipped one, unless a test sets another.
    static const std::string& folder();
    static void SetFolder(std::string folder);
    /// The one beside the program or above it, whatever folder that was started from.
    static std::string shippedFolder();

    /// Whether a path that content names stays below the folder that it is looked up in.
    static bool IsPath(std::string_view path);
};

}  // namespace engine
