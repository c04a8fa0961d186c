#pragma once

#include <span>

#include "engine/graphics/renderer.h"

namespace engine {

struct MeshDraw;
struct ScenePart;

/// Throws a picture along its forward axis onto all things that hide what is behind them: a stain,
/// a magic circle. It lies on slopes and steps as on flat ground.
///
/// Its material is of a shader that knows `worldToProjector`: `projected`.
class Projector : public Renderer {
public:
    /// How wide and high the picture is, and how far it reaches. The object's scale counts too.
    Vector3 size = Vector3::one;

    /// From the world to the picture: (0, 0, 0) is its lower left corner where it begins, (1, 1, 1)
    /// the upper right one where it ends.
    Matrix4x4 worldToProjector() const;
    /// Adds the parts that it reaches once more, to be drawn over themselves with its picture.
    void ThrowOnto(std::span<const ScenePart> parts, std::vector<MeshDraw>& draws) const;

    /// It has no shape of its own.
    Mesh* shownMesh() const override { return nullptr; }

    static void Describe(Type<Projector>& type);
};

}  // namespace engine
