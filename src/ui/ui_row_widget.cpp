#include "ui/ui_row_widget.h"

#include "engine/base/time.h"
#include "engine/pointer/event_system.h"

namespace game {

using engine::PointerEventData;
using engine::Time;

void UiRowWidget::Describe(engine::Type<UiRowWidget>& type) {
    type.Base<Behaviour>();
    type.On<engine::PointerDownCallback>(&UiRowWidget::OnPointerDown);
    type.On<engine::PointerClickCallback>(&UiRowWidget::OnPointerClick);
}

bool UiRowWidget::ContainsPointer() const {
    const auto events = engine::EventSystem::current();
    return events && events->IsPointerOver(*gameObject());
}

bool UiRowWidget::WasPressedThisFrame() const { return pressFrame_ == Time::frameCount(); }
bool UiRowWidget::WasClickedThisFrame() const { return clickFrame_ == Time::frameCount(); }

void UiRowWidget::OnPointerDown(const PointerEventData& event) {
    if (EngineUtilities::IsLeftButton(event)) pressFrame_ = Time::frameCount();
}
void UiRowWidget::OnPointerClick(const PointerEventData& event) {
    if (EngineUtilities::IsLeftButton(event)) clickFrame_ = Time::frameCount();
}

}  // namespace game
