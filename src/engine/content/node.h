#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/format.h"

namespace engine {

/// A piece of a content file: a text, a list, a map, or nothing. It knows its place in the file, so
/// that whoever can't use it says where it stands. It lives as long as the root that `Parse` gives.
class ContentNode {
public:
    /// Reads YAML without anchors, aliases and tags. What isn't that, repeats a key, nests deeper
    /// than `maxDepth` or is longer than `maxSize` raises an `Error` with file and line.
    static std::shared_ptr<const ContentNode> Parse(std::string_view text, std::string file);
    /// Null when there is no such file. One that can't be read, or is too long, is an error.
    static std::shared_ptr<const ContentNode> Load(const std::string& path);

    static constexpr int maxDepth = 64;
    static constexpr size_t maxSize = 1'000'000;

    /// What it is called in the map around it.
    const std::string& key() const { return key_; }

    bool IsNothing() const { return kind_ == Kind::Nothing; }
    bool IsList() const { return kind_ == Kind::List; }
    bool IsMap() const { return kind_ == Kind::Map; }

    /// Each raises an error when this is something else. Nothing is an empty map, too.
    const std::string& Text() const;
    const std::vector<ContentNode>& List() const;
    const std::vector<ContentNode>& Map() const;

    /// How many pieces there are in it, itself included.
    size_t Count() const;

    /// What the map has under this key, or null.
    const ContentNode* Find(std::string_view key) const;

    /// Raises an error that begins with file and line.
    template <class... Args>
    [[noreturn]] void Fail(std::string_view format, const Args&... args) const {
        FailWith(Format(format, args...));
    }

private:
    enum class Kind : char { Nothing, Text, List, Map };
    class Builder;

    [[noreturn]] void FailWith(const std::string& reason) const;

    std::string key_;
    std::string text_;
    std::vector<ContentNode> children_;
    const std::string* file_ = nullptr;
    int line_ = 0;
    Kind kind_ = Kind::Nothing;
};

}  // namespace engine
