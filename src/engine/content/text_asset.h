#pragma once

#include <string>

#include "engine/object/asset.h"

namespace engine {

/// The unchanged bytes of a file in `content/texts`.
class TextAsset : public Asset {
public:
    explicit TextAsset(std::string bytes) : bytes_(std::move(bytes)) {}

    const std::string& bytes() const { return bytes_; }

private:
    std::string bytes_;
};

}  // namespace engine
