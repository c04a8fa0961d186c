#include "rendering/material_color.h"

#include "engine/canvas/image.h"
#include "engine/content/resources.h"
#include "engine/graphics/material.h"

namespace game {

using engine::Color;
using engine::Image;
using engine::Material;
using engine::Ref;

void MaterialColor::Describe(engine::Type<MaterialColor>& type) {
    type.Base<Behaviour>();
    type.OnAwake(&MaterialColor::Awake);
    type.OnDestroy(&MaterialColor::OnDestroy);
}

void MaterialColor::ApplyTo(const engine::Component& root, const Color& color,
                            const Color& second) {
    auto images = root.GetComponentsInChildren<Image>();
    // The search passes over an inactive object, even when it is the first.
    const auto own = root.GetComponent<Image>();
    if (own && !root.gameObject()->activeInHierarchy()) images = {own};
    for (const auto& image : images) {
        image->gameObject()->AddComponent<MaterialColor>()->SetColors(color, second);
    }
}

void MaterialColor::SetColors(const Color& color, const Color& second) {
    color_ = color;
    second_ = second;
    Show();
}

void MaterialColor::Awake() {
    const auto image = GetComponent<Image>();
    const auto shown = image->material();
    material_ = Instantiate(shown ? shown : engine::Resources::Load<Material>("sprite"));
    image->SetMaterial(material_);
    Show();
}

void MaterialColor::OnDestroy() { Destroy(material_); }

void MaterialColor::Show() {
    if (!material_) return;
    material_->SetColor("color", color_);
    material_->SetColor("secondTintColor", second_);
}

}  // namespace game
