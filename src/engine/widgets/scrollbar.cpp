#include "engine/widgets/scrollbar.h"

#include "engine/object/describe.h"

namespace engine {

void Scrollbar::SetValue(float value) {
    value = Mathf::Clamp01(value);
    if (value == value_) return;
    value_ = value;
    ShowValue();
    onValueChanged.Invoke(value);
}

void Scrollbar::SetSize(float size) {
    size = Mathf::Clamp01(size);
    if (size == size_) return;
    size_ = size;
    ShowValue();
}

void Scrollbar::Describe(Type<Scrollbar>& type) {
    type.Base<HandleWidget>();
    type.Field("value", &Scrollbar::value_);
    type.Field("size", &Scrollbar::size_);
    type.Field("onValueChanged", &Scrollbar::onValueChanged);
    type.OnAwake(&Scrollbar::ShowValue);
}

}  // namespace engine
