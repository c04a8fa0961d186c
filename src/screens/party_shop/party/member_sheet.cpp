#include "screens/party_shop/party/member_sheet.h"

#include "progression/state/character_model.h"
#include "ui/window.h"

namespace game {

void MemberSheet::Init(Window& window, const std::string& path, int parts) {
    constexpr std::array<const char*, 4> names{"/Stats", "/Weapon", "/Armour", "/Hands"};
    parts_ = parts;
    for (size_t i = 0; i < names.size(); ++i) {
        if (parts & 1 << i) roots_[i] = window.FindChild(path + names[i]);
    }
    if (parts & Stats) stats_.Init(window, path + "/Stats", StatPane::Of::Member);
    if (parts & Weapon) weapon_.Init(window, path + "/Weapon");
    if (parts & Armour) armour_.Init(window, path + "/Armour");
    if (parts & Hands) hands_.Init(window, path + "/Hands", SlotItemPane::Of::Hands);
}

void MemberSheet::Fill(const CharacterModel& member, const CharacterModel& other) {
    const EntryPairRecord own = member.BuildComparison();
    const EntryPairRecord others = other.BuildComparison();
    const StatDiff diff = UnitStats::CompareStats(own.Stats, others.Stats);
    if (parts_ & Stats) stats_.Fill(own.Stats, diff);
    if (parts_ & Weapon) weapon_.Fill(own.Stats, diff);
    if (parts_ & Armour) armour_.Fill(own.Stats, diff);
    if (parts_ & Hands) hands_.Fill(own, own.CompareWith(others));
}

void MemberSheet::Show(int parts) {
    for (size_t i = 0; i < roots_.size(); ++i) {
        EngineUtilities::SetActiveIfChanged(roots_[i], parts & 1 << i);
    }
}

}  // namespace game
