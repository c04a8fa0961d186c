#pragma once

#include <string_view>

#include "core/engine_utilities.h"
#include "engine/object/behaviour.h"
#include "engine/pointer/pointer_event.h"

namespace game {

/// A row of a list or a cell of a grid, as its cursor knows it. One that is switched off can't be
/// chosen.
class UiRowWidget : public engine::Behaviour {
public:
    /// Makes a row (T is this class or one derived from it) of the object at the path; null when
    /// there is none.
    template <class T = UiRowWidget>
    static engine::Ref<T> CreateAtPath(const engine::Ref<engine::Transform>& parent,
                                       std::string_view path) {
        const auto child = EngineUtilities::FindChild(parent, path);
        return child ? child->AddComponent<T>() : nullptr;
    }

    /// For whoever fills the list.
    int rowValue = 0;

    void SetActive(bool active) { gameObject()->SetActive(active); }
    bool ContainsPointer() const;
    /// By the left button, while the row was on. Cursors take a row when it is pressed; a click
    /// ends when the button is let go.
    bool WasPressedThisFrame() const;
    bool WasClickedThisFrame() const;

    static void Describe(engine::Type<UiRowWidget>& type);

private:
    void OnPointerDown(const engine::PointerEventData& event);
    void OnPointerClick(const engine::PointerEventData& event);

    int pressFrame_ = 0;
    int clickFrame_ = 0;
};

}  // namespace game
