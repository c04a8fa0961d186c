#pragma once

#include <stdlib.h>

#include <cerrno>
#include <cstring>
#include <filesystem>
#include <string>

#include "engine/base/error.h"
#include "engine/base/format.h"

namespace engine {

/// A folder for files that nobody keeps: it goes with this object. An `Error` when the system has
/// no place for it.
class TemporaryFolder {
public:
    TemporaryFolder() {
        auto pattern = (std::filesystem::temp_directory_path() / "game.XXXXXX").string();
        if (!mkdtemp(pattern.data())) {
            throw Error(Format("{0} can't be created: {1}", pattern, std::strerror(errno)));
        }
        path = pattern;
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
