#pragma once

#include <functional>

#include "progression/state/character_model.h"

namespace game {

/// The member of the party whom the player equips.
class Loadout {
public:
    using Change = std::function<void(CharacterModel&)>;

    /// By his place on the screen.
    void SetMember(int position) { position_ = position; }
    int Position() const { return position_; }
    const CharacterModel& Member() const;

    /// What the change would make of him. He stays as he is.
    CharacterModel Preview(const Change& change) const;
    /// Changes him, and saves the game.
    void Apply(const Change& change);

    /// After each change, for whoever shows him.
    std::function<void()> onChange;

private:
    int position_ = 0;
};

}  // namespace game
