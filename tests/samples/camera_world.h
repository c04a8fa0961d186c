#pragma once

#include "engine/app/cursor.h"
#include "engine/app/screen.h"
#include "engine/graphics/camera.h"
#include "engine/input/devices.h"
#include "test_world.h"

namespace game {

/// A main camera with a component that moves it, and a player who does so.
class CameraWorld : public engine::TestWorld {
public:
    CameraWorld() {
        camera = Add<engine::Camera>("Camera");
        camera->gameObject()->SetTag("MainCamera");
    }

    /// On the camera.
    template <class T>
    engine::Ref<T> AddRig() {
        return camera->gameObject()->template AddComponent<T>();
    }

    /// The axes `mouseX` and `mouseY` have these values for a frame.
    void MoveMouse(float x, float y) {
        engine::Devices::MovePointer(pointer, engine::Vector2(x, y) * 20.0f);
        RunFrames(1);
    }
    /// The axis `wheel` has this value for a frame.
    void Turn(float wheel) {
        engine::Devices::Scroll({0.0f, wheel * 10.0f});
        RunFrames(1);
    }
    template <class... Buttons>
    void Hold(Buttons... buttons) {
        engine::Devices::MovePointer(pointer, {});
        (engine::Devices::Press(buttons), ...);
    }
    template <class... Buttons>
    void Free(Buttons... buttons) {
        (engine::Devices::Release(buttons), ...);
    }

    engine::Transform& view() const { return *camera->transform(); }
    engine::Vector3 position() const { return view().position(); }
    bool isCursorLocked() const {
        return !engine::Cursor::visible() &&
               engine::Cursor::lockState() == engine::CursorLockMode::Locked;
    }

    engine::Ref<engine::Camera> camera;
    engine::Vector2 pointer{900.0f, 500.0f};
};

}  // namespace game
