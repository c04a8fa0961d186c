#include "ui/canvas_util.h"

#include "engine/canvas/canvas.h"
#include "ui/graphic_fader.h"
#include "ui/screen_fader.h"

namespace game {

using engine::Canvas;
using engine::Ref;

Ref<GraphicFader> CanvasUtil::AddSortedCanvas(const Ref<engine::Transform>& parent) {
    constexpr int order = 98;
    auto fader = engine::Object::Instantiate(ScreenFader::Instance()->fader, parent);
    fader->gameObject()->SetName("Fader");
    auto canvas = fader->gameObject()->AddComponent<Canvas>();
    canvas->overrideSorting = true;
    canvas->sortingOrder = order;
    fader->Hide();
    return fader;
}

void CanvasUtil::SetSortingOrder(const engine::Component& component, int order) {
    if (auto canvas = component.GetComponent<Canvas>()) canvas->sortingOrder = order;
}

}  // namespace game
