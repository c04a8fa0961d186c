#pragma once

#include "ui/window.h"

namespace game {

/// Shows the party's two currencies, gold and embers, in a corner of the screen. While the player
/// is considering a trade, a window can show here what the party would have after it. `Refresh`
/// ends this preview.
class WalletDisplay {
public:
    /// Uses the object `Wallet` below `parent`. Returns false if it or one of its parts is missing.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// Call once a frame.
    void Update() { window_.Update(); }

    /// Shows the current gold and embers.
    void Refresh();

    // These functions show the amount that the party would have after a trade. If it differs from
    // the current amount, it has the color of gain or loss, and the caption shows the current one.

    void ShowMoneyPreview(int money);
    void ShowSecondaryPreview(int embers);

private:
    Window window_;
    // The captions show the name of the currency. While a preview differs from the current amount,
    // its caption shows the current amount instead.

    engine::Ref<TextLabel> moneyCaption_;
    engine::Ref<TextLabel> embersCaption_;

    engine::Ref<TextLabel> money_;
    engine::Ref<TextLabel> embers_;
};

}  // namespace game
