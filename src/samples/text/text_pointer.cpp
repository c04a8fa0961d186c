#include "samples/text/text_pointer.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform_utility.h"
#include "engine/input/input.h"
#include "engine/text/text_utilities.h"

namespace game {

using engine::RectTransformUtility;
using engine::TextUtilities;

namespace {

engine::Ref<engine::Camera> CameraOf(const engine::RichTextBase& text) {
    const auto graphic = text.gameObject()->GetComponent<engine::Graphic>();
    if (!graphic) return engine::Camera::main();
    const auto canvas = graphic->canvas();
    return canvas ? canvas->camera() : nullptr;
}

}  // namespace

TextPointer::TextPointer(engine::RichTextBase& text) : text_(text), camera_(CameraOf(text)) {
    const engine::Vector3 mouse = engine::Input::mousePosition();
    point_ = {mouse.x, mouse.y};
}

bool TextPointer::isInside() const {
    const engine::RectTransform* rect = text_.rectTransform();
    return rect && RectTransformUtility::RectangleContainsScreenPoint(*rect, point_, camera_);
}

int TextPointer::FindCharacter() const {
    return TextUtilities::FindIntersectingCharacter(text_, point_, camera_, true);
}
int TextPointer::FindWord() const {
    return TextUtilities::FindIntersectingWord(text_, point_, camera_);
}
int TextPointer::FindLine() const {
    return TextUtilities::FindIntersectingLine(text_, point_, camera_);
}
int TextPointer::FindLink() const {
    return TextUtilities::FindIntersectingLink(text_, point_, camera_);
}

engine::Vector3 TextPointer::worldPosition() const {
    return RectTransformUtility::ScreenPointToWorldPointInRectangle(*text_.rectTransform(), point_,
                                                                    camera_)
        .value_or(text_.rectTransform()->position());
}

}  // namespace game
