#pragma once

#include "ui/window.h"

namespace game {

/// The party's gold and embers, in the corner of the hut. Whoever offers a trade shows there what
/// would be left, and calls `Refresh` when the trade is done or dropped.
class WalletDisplay {
public:
    /// The object `Wallet`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    /// Once a frame.
    void Update() { window_.Update(); }

    /// What the party has.
    void Refresh();

    // What it would have, in the color of gain or loss. What it has stands before that then.

    void ShowMoneyPreview(int money);
    void ShowSecondaryPreview(int embers);

private:
    Window window_;
    // Their names, or what they are before a trade.

    engine::Ref<TextLabel> moneyCaption_;
    engine::Ref<TextLabel> embersCaption_;

    engine::Ref<TextLabel> money_;
    engine::Ref<TextLabel> embers_;
};

}  // namespace game
