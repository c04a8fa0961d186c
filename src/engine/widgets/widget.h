#pragma once

#include "engine/canvas/graphic.h"
#include "engine/pointer/pointer_event.h"

namespace engine {

/// Something to press or to drag. Its target graphic shows whether the pointer is over it or holds
/// it, and whether it can be used at all.
class Widget : public Behaviour {
public:
    Ref<Graphic> targetGraphic;

    bool interactable() const { return interactable_; }
    void SetInteractable(bool interactable);

    static void Describe(Type<Widget>& type);

protected:
    /// The left button does something with it.
    bool Answers(const PointerEventData& event) const {
        return interactable_ && event.button == MouseButton::Left;
    }
    void PointerDown(const PointerEventData& event);

private:
    void PointerEnter(const PointerEventData&);
    void PointerExit(const PointerEventData&);
    void PointerUp(const PointerEventData& event);
    void Disable();
    void ShowState();

    bool interactable_ = true;
    bool isHovered_ = false;
    bool isPressed_ = false;
};

}  // namespace engine
