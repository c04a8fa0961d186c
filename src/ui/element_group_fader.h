#pragma once

#include <array>

#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {
class GameObject;
class Transform;
}  // namespace engine

namespace game {

/// One of the party's four slots, as their group sees it.
class GroupedSlot {
public:
    virtual ~GroupedSlot() = default;

    virtual const engine::Ref<engine::GameObject>& Root() const = 0;
    /// Otherwise it stands on the run map.
    virtual void SetInBattle(bool isInBattle) = 0;
    virtual bool IsHpLow() const = 0;
    /// Once a frame.
    virtual void Update() = 0;
};

/// Moves the party's slots between the two places where they are shown: on the board while the
/// party fights, and on the run map, where one of them can be pointed at.
class ElementGroupFader {
public:
    static constexpr int slotCount = 4;
    /// Where the slots stand below the board's interface, and below that of the map.
    static constexpr const char* groupPath = "Party";

    enum class Mode { Map = 0, Battle = 1 };

    /// The slots are those below the board's group, where it finds them in their places for a
    /// battle. They live as long as this. False when one of the groups is missing.
    bool Init(const engine::Ref<engine::Transform>& board,
              const engine::Ref<engine::Transform>& map,
              const std::array<GroupedSlot*, slotCount>& slots, Mode mode);

    /// They glide to their new places, unless they are there at once.
    void SetMode(Mode mode, bool immediate);
    Mode CurrentMode() const { return mode_; }
    /// Once a frame.
    void Update(float seconds);

    /// More than two members of the party are.
    bool AreMostLow() const;

    void SetParentActive(Mode mode, bool active);
    void SetCurrentParentActive(bool active) { SetParentActive(mode_, active); }

private:
    const engine::Ref<engine::Transform>& ParentOf(Mode mode) const;
    engine::Vector3 PositionForMode(Mode mode, int slot) const;
    void ShowMode();
    void PlaceSlots();

    std::array<GroupedSlot*, slotCount> slots_{};
    std::array<engine::Vector3, slotCount> homePositions_;
    engine::Ref<engine::Transform> boardGroup_;
    engine::Ref<engine::Transform> mapGroup_;
    Mode mode_ = Mode::Map;
    /// Where they were seen when they set out, as places in the group where they are now.
    std::array<engine::Vector3, slotCount> startPositions_;
    /// How much of the way they have gone; 1 when they are there.
    float blend_ = 1.0f;
};

}  // namespace game
