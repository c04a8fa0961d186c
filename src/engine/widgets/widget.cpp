#include "engine/widgets/widget.h"

#include "engine/object/describe.h"

namespace engine {

namespace {

// Factors for the colour of the target graphic in each state of the widget; 1 changes nothing.
constexpr Color hovered{1.25f, 1.25f, 1.25f, 1.0f};
constexpr Color pressed{0.8f, 0.8f, 0.8f, 1.0f};
constexpr Color disabled{1.0f, 1.0f, 1.0f, 0.4f};

}  // namespace

void Widget::SetInteractable(bool interactable) {
    interactable_ = interactable;
    ShowState();
}

void Widget::PointerEnter(const PointerEventData&) {
    isHovered_ = true;
    ShowState();
}

void Widget::PointerExit(const PointerEventData&) {
    isHovered_ = false;
    ShowState();
}

void Widget::PointerDown(const PointerEventData& event) {
    isPressed_ = Accepts(event);
    ShowState();
}

void Widget::PointerUp(const PointerEventData&) {
    isPressed_ = false;
    ShowState();
}

void Widget::Disable() {
    // Reset the state here, because a disabled widget doesn't receive the next
    // `PointerExitCallback` and `PointerUpCallback`.
    isHovered_ = isPressed_ = false;
    ShowState();
}

void Widget::ShowState() {
    if (!targetGraphic) return;
    targetGraphic->SetTint(!interactable_ ? disabled
                           : isPressed_   ? pressed
                           : isHovered_   ? hovered
                                          : Color::white);
}

void Widget::Describe(Type<Widget>& type) {
    type.Base<Behaviour>();
    type.Field("targetGraphic", &Widget::targetGraphic);
    type.Field("interactable", &Widget::interactable_);
    type.On<PointerEnterCallback>(&Widget::PointerEnter);
    type.On<PointerExitCallback>(&Widget::PointerExit);
    type.On<PointerDownCallback>(&Widget::PointerDown);
    type.On<PointerUpCallback>(&Widget::PointerUp);
    type.On<ShowCallback>(&Widget::ShowState);
    type.On<HideCallback>(&Widget::Disable);
}

}  // namespace engine
