#pragma once

#include "engine/input/mouse.h"
#include "engine/object/ref.h"
#include "engine/object/type.h"

namespace engine {

class Camera;

/// What the pointer does at the moment of a callback.
struct PointerEventData {
    /// Pixels from the lower left corner of the screen.
    Vector2 position;
    /// For what a button does.
    MouseButton button = MouseButton::Left;
    /// Notches of the wheel; y above 0 is up.
    Vector2 scroll;
    /// Who shows the object under the pointer, or for a drag, the one where it began; null when
    /// that lies over the screen.
    Ref<Camera> camera;
};

/// A component takes part by `type.On<PointerClickCallback>(&Mine::Click)`.
struct PointerCallback : Callback<const PointerEventData&> {};

/// These go to the object that the pointer comes to or leaves and to all around it, the innermost
/// first.
struct PointerEnterCallback : PointerCallback {};
struct PointerExitCallback : PointerCallback {};

/// All others go to the nearest object that takes part, from the one under the pointer outwards.
struct PointerDownCallback : PointerCallback {};
/// To the object that got the press, wherever the pointer is now.
struct PointerUpCallback : PointerCallback {};
/// After press and release over the same object.
struct PointerClickCallback : PointerCallback {};
struct ScrollCallback : PointerCallback {};

/// While a button is held and the pointer moves. An object that takes the press itself is dragged
/// at once, any other after some pixels; the press then ends without a click.
struct BeginDragCallback : PointerCallback {};
struct DragCallback : PointerCallback {};

/// The object gets the focus, and loses it.
struct SelectCallback : Callback<> {};
struct DeselectCallback : Callback<> {};

}  // namespace engine
