#pragma once

#include "engine/graphics/assets/mesh.h"
#include "engine/graphics/renderer.h"
#include "engine/text/rich_text_base.h"

namespace engine {

/// What the texts that stand in the world have in common.
class TextRenderer : public Renderer, public RichTextBase {
public:
    const Color& color() const override { return color_; }
    void SetColor(const Color& color) override { color_ = color; }
    /// Light, shadow and fog fall on its letters. Otherwise they show their own colors.
    bool isLit() const { return isLit_; }
    void SetIsLit(bool on) { Set(isLit_, on); }
    /// One that was set comes before the font's, and that one before what `isLit` asks for.
    Ref<Material> fontSharedMaterial() const override;
    void SetFontSharedMaterial(Ref<Material> material) override;

    /// Its letters are part 0, its sprites part 1.
    Mesh* shownMesh() const override { return &mesh_; }

    using Renderer::gameObject;
    using Renderer::handle;
    /// Those in the world are the renderer's.
    using RichTextBase::bounds;

    static void Describe(Type<TextRenderer>& type);

protected:
    TextRenderer() : RichTextBase(static_cast<Component&>(*this)) {}

    float unitsPerPoint() const override { return 0.1f; }
    void Appear();

private:
    void Vanish();
    void Show() override;
    /// Somebody has set one.
    bool HasOwnMaterial() const;

    Color color_ = Color::white;
    bool isLit_ = false;
    /// The one that it shows because its font has it.
    Handle fontMaterial_;
    mutable Mesh mesh_;
};

}  // namespace engine
