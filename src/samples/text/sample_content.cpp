#include "samples/text/sample_content.h"

#include "engine/content/resources.h"
#include "engine/graphics/assets/material.h"

namespace game {

engine::Ref<engine::Font> SampleFont() {
    return engine::Resources::Load<engine::Font>("fonts/font_english");
}

engine::Ref<engine::Material> SampleMaterial() {
    return engine::Resources::Load<engine::Material>("samples/shining_letters");
}

}  // namespace game
