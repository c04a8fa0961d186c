#pragma once

#include <string_view>

namespace engine {

/// The names of the 32 layers, as `content/layers.yaml` gives them. A mask has one bit a layer.
class LayerMask {
public:
    /// Left out by rays that ask for no layers of their own.
    static constexpr int ignoreRaycast = 2;

    /// -1 when no layer has this name.
    static int NameToLayer(std::string_view name);
};

}  // namespace engine
