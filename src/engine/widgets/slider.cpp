#include "engine/widgets/slider.h"

#include "engine/object/describe.h"

namespace engine {

void Slider::SetMinValue(float value) {
    minValue_ = value;
    SetValue(value_);
    ShowValue();
}

void Slider::SetMaxValue(float value) {
    maxValue_ = value;
    SetValue(value_);
    ShowValue();
}

void Slider::SetValue(float value) {
    if (wholeNumbers) value = std::round(value);
    value = Mathf::Clamp(value, minValue_, maxValue_);
    if (value == value_) return;
    value_ = value;
    ShowValue();
    onValueChanged.Invoke(value);
}

void Slider::Wake() {
    value_ = Mathf::Clamp(value_, minValue_, maxValue_);
    ShowValue();
}

void Slider::ShowValue() {
    const float share = Mathf::InverseLerp(minValue_, maxValue_, value_);
    PlaceHandle(share, 0.0f);
    if (!fillRect) return;
    Vector2 end = fillRect->anchorMax();
    (isVertical ? end.y : end.x) = share;
    fillRect->SetAnchorMax(end);
}

void Slider::Describe(Type<Slider>& type) {
    type.Base<HandleWidget>();
    type.Field("fillRect", &Slider::fillRect);
    type.Field("wholeNumbers", &Slider::wholeNumbers);
    type.Field("minValue", &Slider::minValue_);
    type.Field("maxValue", &Slider::maxValue_);
    type.Field("value", &Slider::value_);
    type.Field("onValueChanged", &Slider::onValueChanged);
    type.OnAwake(&Slider::Wake);
}

}  // namespace engine
