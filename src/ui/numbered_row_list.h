#pragma once

#include <vector>

#include "engine/object/ref.h"

namespace engine {
class Component;
class GameObject;
class Image;
class RichTextBase;
class Transform;
}  // namespace engine

namespace game {

/// An icon and a text. What its prefab lacks is null.
struct NumberedRow {
    /// Takes the child `Row01`, `Row02` ..., and hides it. The index starts at 0.
    NumberedRow(const engine::Ref<engine::Transform>& parent, int index);

    engine::Ref<engine::GameObject> rowObject;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::RichTextBase> label;
};

/// As many rows as the configuration says, one by one below the same object.
class NumberedRowList {
public:
    /// `useListRowCount` is for the lists of the party; those on the board have their own count.
    void Init(const engine::Component& root, bool useListRowCount);

    bool UsesOtherRowCount() const { return !useListRowCount_; }
    int RowCount() const;

    std::vector<NumberedRow> rows;

private:
    bool useListRowCount_ = false;
};

}  // namespace game
