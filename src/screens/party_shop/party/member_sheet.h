#pragma once

#include <array>
#include <string>

#include "screens/party_shop/shared/gear_panes.h"
#include "screens/party_shop/shared/stat_pane.h"

namespace game {

class CharacterModel;

/// What a member of the party is and has. Beside him as he is there can be a second sheet, of what
/// he would be.
class MemberSheet {
public:
    /// Added up. Each is an object of its name below the sheet.
    enum Parts : int { None = 0, Stats = 1, Weapon = 2, Armour = 4, Hands = 8, All = 15 };

    void Init(Window& window, const std::string& path, int parts);
    /// Colors what differs from the other one.
    void Fill(const CharacterModel& member, const CharacterModel& other);
    /// Hides all others.
    void Show(int parts);

private:
    int parts_ = None;
    std::array<engine::Ref<engine::GameObject>, 4> roots_;
    StatPane stats_;
    WeaponNamePane weapon_;
    BuildStatPane armour_;
    SlotItemPane hands_;
};

}  // namespace game
