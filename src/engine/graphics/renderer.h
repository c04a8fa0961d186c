#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/graphics/assets/material.h"
#include "engine/math/bounds.h"
#include "engine/math/matrix.h"
#include "engine/object/behaviour.h"

namespace engine {

class Camera;
class Mesh;

enum class ShadowCastingMode { Off = 0, On = 1 };

/// Shows a mesh, one material for each part of it. Further materials draw the last part again, if
/// they are of a kind that lets show what is there. Which mesh, each kind of renderer says.
class Renderer : public Behaviour {
public:
    /// Among things that one can see through, canvases too: higher ones lie on top, wherever they
    /// stand, and among equals the nearer one.
    int sortingOrder = 0;
    ShadowCastingMode shadowCastingMode = ShadowCastingMode::On;
    /// Another look of the same thing shows in the picture that is being taken. `LODGroup` sets it.
    bool isLeftOut = false;

    /// The box that it fills in the world.
    const Bounds& bounds() const;
    /// The box around one that was moved by the matrix.
    static Bounds Transformed(const Bounds& bounds, const Matrix4x4& matrix);

    /// The materials as they were assigned. There may be gaps.
    const std::vector<Ref<Material>>& sharedMaterials() const { return materials_.list; }
    Ref<Material> sharedMaterial() const {
        return materials_.list.empty() ? nullptr : materials_.list[0];
    }

    /// Materials of its own, to be changed for this renderer alone. The first call copies those
    /// that were assigned, but for those that were copied for it before.
    Ref<Material> material();
    std::vector<Ref<Material>> materials();

    /// Shows these very objects.
    void SetMaterial(Ref<Material> material);
    void SetMaterials(std::vector<Ref<Material>> materials);

    /// Values for this renderer alone, of which it keeps a copy. They come before those of its
    /// materials, and those for one material before those for all. Content writes
    /// `values: {smoothness: 0.2}`.
    void SetPropertyBlock(const MaterialPropertyBlock& block);
    void SetPropertyBlock(const MaterialPropertyBlock& block, int material);
    /// Replaces what the block holds; it is empty when nothing was set.
    void GetPropertyBlock(MaterialPropertyBlock& block) const;
    void GetPropertyBlock(MaterialPropertyBlock& block, int material) const;

    /// Comes before all below when a picture is taken, for those that face the camera.
    virtual void TurnTo(const Camera&) const {}
    /// What is drawn; null for nothing.
    virtual Mesh* shownMesh() const = 0;
    virtual const Matrix4x4& localToWorld() const { return transform()->localToWorldMatrix(); }
    /// Comes before the materials' main texture unless it is null.
    virtual Ref<Texture> texture() const { return nullptr; }

    /// The name of the material that it shows when none was assigned; null for none.
    virtual const char* defaultMaterial() const { return nullptr; }

    using Block = std::shared_ptr<const MaterialPropertyBlock>;
    /// Null when nothing was set.
    const Block& block() const { return block_; }
    const Block& block(size_t material) const;

    /// Those that are shown, in no particular order.
    static const std::vector<Renderer*>& all();

    /// The renderer whose value it is says what kinds of values there are.
    friend void ReadValue(Block& block, const ContentNode& node, ContentReader& reader);

    static void Describe(Type<Renderer>& type);

protected:
    /// What begins and ends its time among `all`.
    void Show();
    void Hide();

private:
    /// A copy of the renderer takes all of this over, also while it sleeps.
    struct Materials {
        std::vector<Ref<Material>> list;
        /// Copies that it shows, or has shown, last at least as long as it does.
        std::vector<std::shared_ptr<MaterialCopy>> copies;
    };
    friend void ReadValue(Materials& materials, const ContentNode& node, ContentReader& reader);

    void UseDefaultMaterial();
    Ref<Material> Own(const Ref<Material>& material);
    void Keep(const Ref<Material>& material);

    Materials materials_;
    Block block_;
    std::vector<Block> materialBlocks_;

    mutable Bounds bounds_;
    /// What `bounds_` was worked out from.
    mutable Handle boundsMesh_;
    mutable uint32_t boundsMeshVersion_ = 0;
    mutable uint32_t boundsPlaceVersion_ = 0;
    size_t index_ = 0;
};

}  // namespace engine
