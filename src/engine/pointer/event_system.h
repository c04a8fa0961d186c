#pragma once

#include <array>
#include <vector>

#include "engine/object/behaviour.h"
#include "engine/pointer/pointer_event.h"
#include "engine/pointer/raycaster.h"

namespace engine {

/// Tells objects what the pointer does with them, before the updates of the same frame, and knows
/// who has the focus.
class EventSystem : public Behaviour {
public:
    /// The one that runs, or null.
    static Ref<EventSystem> current();

    /// Takes the focus from one object and gives it to another, or to none. A press gives it to the
    /// nearest object that can have it.
    void SetSelectedGameObject(Ref<GameObject> object);
    const Ref<GameObject>& currentSelectedGameObject() const { return selected_; }

    /// Whether the pointer shows this object, or one below it.
    bool IsPointerOver(const GameObject& object) const;

    /// Switched off, the pointer leaves what it is over, and finds nothing in any scene until it is
    /// switched on again.
    static void SetPointerEnabled(bool enabled);

    static void Describe(Type<EventSystem>& type);

private:
    /// A button that is held, and what it began with.
    struct Press {
        Ref<GameObject> down;
        Ref<GameObject> click;
        Ref<GameObject> drag;
        Ref<Camera> camera;
        Vector2 position;
        bool isDragging = false;
    };

    void Dispatch();
    void Hover(const PointerHit& hit, const PointerEventData& event);
    void Begin(Press& press, const PointerHit& hit, const PointerEventData& event);
    void Move(Press& press, PointerEventData event);
    void End(Press& press, const PointerHit& hit, const PointerEventData& event);

    /// What the pointer is over: the object that was hit and all around it, the innermost first.
    std::vector<Ref<GameObject>> hovered_;
    std::array<Press, 3> presses_;
    Vector2 position_;
    Ref<GameObject> selected_;
};

}  // namespace engine
