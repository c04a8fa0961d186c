#pragma once

#include <span>
#include <string>

#include "engine/object/ref.h"
#include "progression/items/item_tables.h"

namespace game {

class TextLabel;
class UiRowWidget;
class Window;

/// Says how a list is sorted. A press of its key or a click on it asks for the next order.
class SortModeSelector {
public:
    using Mode = ItemTables::SortMode;

    static constexpr Mode defaultModes[]{Mode::Newest, Mode::TableOrder, Mode::Level};
    /// For lists of material.
    static constexpr Mode materialModes[]{Mode::Newest, Mode::TableOrder, Mode::LinkedLevel};

    /// The window's object at the path, with a `Label`.
    void Init(Window& window, const std::string& path, std::span<const Mode> modes = defaultModes);

    /// As it is stored; one that the list hasn't is its first.
    void SetMode(int mode);
    void NextMode();
    Mode CurrentMode() const { return modes_[index_]; }
    /// The player wants the next one, in this frame.
    bool IsNextWanted() const;

    void SetActive(bool active);

private:
    engine::Ref<UiRowWidget> button_;
    engine::Ref<TextLabel> label_;
    std::span<const Mode> modes_;
    size_t index_ = 0;
};

}  // namespace game
