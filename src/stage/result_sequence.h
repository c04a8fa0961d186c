#pragma once

#include <array>

#include "progression/items/inventory_storage.h"
#include "ui/window.h"

namespace engine {
class Image;
}

namespace game {

class InGameController;
class LootScreen;

/// How a stage ended: first a card that tells how far the party came and what it has of that, then
/// the bag beside what it keeps.
class ResultSequence {
public:
    /// The prefab `stage/result`.
    bool Init(const engine::Ref<engine::Transform>& root);

    /// What is in the wallet by now, and what isn't.
    struct Gains {
        /// In embers.
        int learned;
        InventoryStorage::Result loot;
        /// Things that a defeat took.
        int lost;
    };
    /// The stage goes on updating its bag.
    void Show(InGameController& stage, const Gains& gains);
    /// Once a frame.
    void Update();

    /// The card can be read.
    bool IsOpen() const { return window_.IsOpen(); }
    /// The player has seen all of it.
    bool IsOver() const;

private:
    void TellWay(const InGameController& stage);
    void TellGains(const InGameController& stage, const Gains& gains);

    Window window_;
    engine::Ref<TextLabel> title_;
    engine::Ref<TextLabel> way_;
    /// What might help the next time.
    engine::Ref<TextLabel> advice_;
    // Line by line: where something comes from, and how much it is.
    engine::Ref<TextLabel> sources_;
    engine::Ref<TextLabel> amounts_;
    engine::Ref<TextLabel> total_;
    std::array<engine::Ref<engine::Image>, 4> faces_;
    // What shines on the card: the fire at home, or nothing but the night.
    engine::Ref<engine::GameObject> warmth_;
    engine::Ref<engine::GameObject> cold_;
    InventoryStorage::Result loot_;
    /// Null before the stage has ended.
    LootScreen* bag_ = nullptr;
    bool wasBagShown_ = false;
};

}  // namespace game
