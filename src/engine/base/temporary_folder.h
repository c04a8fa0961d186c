#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

namespace engine {

/// A folder for files that nobody keeps: it goes with this object.
class TemporaryFolder {
public:
    TemporaryFolder() {
        auto pattern = (std::filesystem::temp_directory_path() / "game.XXXXXX").string();
        path = mkdtemp(pattern.data());
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;
    ~TemporaryFolder() {
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }

    std::string operator/(const std::string& name) const { return path + "/" + name; }

    std::string path;
};

}  // namespace engine
