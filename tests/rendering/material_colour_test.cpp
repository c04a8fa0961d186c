#include "rendering/material_colour.h"

#include "engine/canvas/image.h"
#include "engine/graphics/assets/material.h"
#include "engine/graphics/assets/shader.h"
#include "test_world.h"

namespace game {
namespace {

using engine::Color;
using engine::Image;

TEST(MaterialColour, ColorsImagesWithoutChangingASharedMaterial) {
    engine::TestWorld world;
    const auto frame = world.Add<Image>("Frame");
    const auto corner = world.Add<Image>("Corner");
    corner->transform()->SetParent(frame->transform());
    const auto shared = engine::Asset::Create<engine::Material>(engine::Shader::Find("unlit"));
    frame->SetMaterial(shared);

    MaterialColour::ApplyTo(*frame, Color::yellow, Color::red);
    EXPECT_NE(frame->material(), shared);
    EXPECT_NE(frame->material(), corner->material());
    for (auto& image : {frame, corner}) {
        EXPECT_TRUE(image->material()->color().Equals(Color::yellow));
        EXPECT_TRUE(image->material()->shader());
    }
    EXPECT_TRUE(shared->color().Equals(Color::white));

    const auto plain = world.Add<Image>("Plain");
    plain->SetMaterial(frame->material());
    plain->gameObject()->AddComponent<MaterialColour>();
    EXPECT_TRUE(plain->material()->color().Equals(Color::yellow))
        << "without `SetColours`, the original color remains";
}

TEST(MaterialColour, ColorsAnInactiveImageWhenItIsActivated) {
    engine::TestWorld world;
    const auto frame = world.Add<Image>("Frame");
    frame->gameObject()->SetActive(false);
    MaterialColour::ApplyTo(*frame, Color::yellow, Color::yellow);
    EXPECT_FALSE(frame->material());
    frame->gameObject()->SetActive(true);
    EXPECT_TRUE(frame->material()->color().Equals(Color::yellow));
}

}  // namespace
}  // namespace game
