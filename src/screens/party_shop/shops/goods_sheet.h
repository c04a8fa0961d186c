#pragma once

#include "screens/party_shop/shared/gear_panes.h"
#include "screens/party_shop/shared/stat_pane.h"

namespace game {

class OwnedEntry;
struct Trade;

/// What a thing in the shops does, and how many of it the party has: now, or after a trade.
class GoodsSheet {
public:
    /// The window's object at the path.
    void Init(Window& window, const std::string& path);
    void Hide();
    /// As the trade would leave it; null for what it is now.
    void Show(const OwnedEntry& goods, const Trade* trade);

private:
    engine::Ref<engine::GameObject> root_;
    engine::Ref<engine::Image> picture_;
    engine::Ref<TextLabel> owned_;

    // One of them shows.

    engine::Ref<engine::GameObject> weaponRoot_;
    engine::Ref<engine::GameObject> armourRoot_;
    engine::Ref<engine::GameObject> handRoot_;
    WeaponNamePane weapon_;
    StatPane weaponStats_;
    BuildStatPane armour_;
    SlotItemPane hand_;
};

}  // namespace game
