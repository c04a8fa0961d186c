#include "effects/lights/color/hue_tint.h"

#include "effects/lights/color/hsv_color.h"
#include "engine/object/describe.h"

namespace game {

void HueTint::Apply() {
    HsvColor::SetHue(gameObject(), HsvColor::FromColor(color).h);
    lastColor_ = color;
}

void HueTint::Update() {
    if (color != lastColor_) Apply();
}

void HueTint::Describe(engine::Type<HueTint>& type) {
    type.Base<Behaviour>();
    type.Field("color", &HueTint::color);
    type.OnStart(&HueTint::Apply);
    type.OnUpdate(&HueTint::Update);
}

}  // namespace game
