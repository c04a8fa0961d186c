#include "rendering/renderer_tint.h"

#include "engine/graphics/assets/texture.h"
#include "engine/graphics/mesh_renderer.h"
#include "test_world.h"

namespace game {
namespace {

using engine::Color;
using engine::GameObject;
using engine::Material;
using engine::MaterialPropertyBlock;
using engine::Ref;
using engine::Renderer;
using engine::Vector4;
using Names = RendererTintProperties;

/// An object whose child "Head" has a material with colors, while its own material has none.
class RendererTints : public testing::Test {
protected:
    RendererTints() {
        brass->SetColor(Names::BaseColour, {0.8f, 0.6f, 0.3f, 1.0f});
        brass->SetColor(Names::AccentColour, {0.1f, 0.2f, 0.3f, 1.0f});
        body = world.Add<engine::MeshRenderer>("Body")->gameObject();
        body->GetComponent<Renderer>()->SetMaterial(plain);
        const auto head = world.Add<engine::MeshRenderer>("Head");
        head->SetMaterials({brass, brass});
        head->transform()->SetParent(body->transform());
    }

    MaterialPropertyBlock BlockOf(int renderer) const {
        MaterialPropertyBlock block;
        body->GetComponentsInChildren<Renderer>(true)[static_cast<size_t>(renderer)]
            ->GetPropertyBlock(block);
        return block;
    }

    engine::TestWorld world;
    Ref<Material> brass = engine::Asset::Create<Material>(engine::Shader::Find("figure"));
    Ref<Material> plain = engine::Asset::Create<Material>(nullptr);
    Ref<GameObject> body;
};

TEST_F(RendererTints, IgnoreTheDescendantsOfAnInactiveObject) {
    const auto tint = RendererTint::AddTo(body);
    EXPECT_EQ(tint->renderers(), body->GetComponentsInChildren<Renderer>());
    EXPECT_EQ(tint->renderers().size(), 2u);

    body->SetActive(false);
    const auto another = RendererTint::AddTo(body);
    EXPECT_NE(another, tint);
    EXPECT_EQ(another->renderers(), std::vector{body->GetComponent<Renderer>()});
    body->transform()->GetChild(0)->gameObject()->SetActive(false);
    another->Apply(true);
    EXPECT_EQ(BlockOf(0).Get<float>(Names::TintAmount), 5.0f);
}

TEST_F(RendererTints, KeepTextureAndRimWhenTheGlowIsTurnedOff) {
    const auto tint = RendererTint::AddTo(body);
    tint->tintColor = {1.0f, 0.5f, 0.25f, 0.3f};
    tint->SetTexture(engine::Asset::Create<engine::Texture2D>(2, 2));
    tint->Apply(true);
    for (int renderer : {0, 1}) {
        const auto block = BlockOf(renderer);
        EXPECT_EQ(block.Get<Vector4>(Names::TintColour), Vector4(1.0f, 0.5f, 0.25f, 1.0f));
        EXPECT_EQ(block.Get<Vector4>(Names::SecondTintColour), Vector4(0, 0, 0, 1));
        EXPECT_EQ(block.Get<float>(Names::TintAmount), 5.0f);
    }

    tint->SetSwitches(true);
    tint->SetTexture(nullptr);
    tint->Apply(false);
    const auto block = BlockOf(1);
    EXPECT_EQ(block.Get<Vector4>(Names::TintColour).w, 0.0f);
    EXPECT_EQ(block.Get<float>(Names::TintAmount), 0.0f);
    EXPECT_EQ(block.Get<int>(Names::HasRim), 1);
    EXPECT_TRUE(block.Get<Ref<engine::Texture>>(Names::MainTexture));
}

TEST_F(RendererTints, ExtrapolateTheDissolveLimitForValuesAboveOne) {
    const auto tint = RendererTint::AddTo(body);
    tint->lerpFrom = -1.0f;
    tint->lerpTo = 1.0f;
    for (auto [t, limit] : {std::pair{0.0f, -1.0f}, {0.5f, 0.0f}, {2.0f, 3.0f}}) {
        tint->SetVectorLerp(t);
        EXPECT_EQ(BlockOf(1).Get<Vector4>(Names::SweepVector), Vector4(1.0f, 0.0f, limit, 0.1f));
    }
}

TEST_F(RendererTints, CanRestoreTheOriginalBaseColor) {
    const auto tint = RendererTint::AddTo(body);
    tint->overrideColor = Color::red;
    tint->SetBaseColour(true);
    EXPECT_TRUE(BlockOf(1).GetColor(Names::BaseColour).Equals(Color::red));
    tint->SetBaseColour(false);
    EXPECT_TRUE(BlockOf(0).GetColor(Names::BaseColour).Equals(Color::black));
    EXPECT_TRUE(BlockOf(1).GetColor(Names::BaseColour).Equals({0.8f, 0.6f, 0.3f, 1.0f}));
    tint->SetAccentAlpha(0.25f);
    EXPECT_TRUE(BlockOf(1).GetColor(Names::AccentColour).Equals({0.1f, 0.2f, 0.3f, 0.25f}));
}

TEST_F(RendererTints, ReplaceAllMaterialsAndIgnoreDestroyedRenderers) {
    const auto tint = RendererTint::AddTo(body);
    const auto stone = engine::Asset::Create<Material>(nullptr);
    tint->SetMaterial(stone);
    EXPECT_EQ(tint->renderers()[0]->sharedMaterial(), stone);
    EXPECT_EQ(tint->renderers()[1]->sharedMaterials(), (std::vector{stone, stone}));

    engine::Object::DestroyImmediate(tint->renderers()[0]);
    tint->SetMaterial(brass);
    tint->SetBaseColour(false);
    EXPECT_EQ(tint->renderers()[1]->sharedMaterial(), brass);
}

}  // namespace
}  // namespace game
