#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {

class Mesh;

/// Finds places on a mesh, as many for each part of its surface.
class MeshSurface {
public:
    struct Place {
        Vector3 position;
        /// Away from the surface, of length 1.
        Vector3 normal;
    };
    /// `random` gives another number from 0 to below 1 at each call. None for a mesh without
    /// triangles.
    template <class Random>
    std::optional<Place> Pick(const Mesh& mesh, Random random) {
        Measure(mesh);
        if (areas_.empty()) return std::nullopt;
        const float share = random();
        const float right = random();
        return At(mesh, share, right, random());
    }

private:
    /// Does nothing for the mesh that it has measured last, unless that has changed.
    void Measure(const Mesh& mesh);
    Place At(const Mesh& mesh, float share, float right, float up) const;

    Handle mesh_;
    uint32_t version_ = 0;
    /// Three each, of all parts.
    std::vector<int> corners_;
    /// Of each triangle and all before it, twice.
    std::vector<float> areas_;
};

}  // namespace engine
