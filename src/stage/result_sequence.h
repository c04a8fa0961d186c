#pragma once

#include <array>

#include "data/localized_text.h"
#include "ui/window.h"

namespace engine {
class Image;
}

namespace game {

class LootScreen;

/// How a stage ended: first a card that says it, then the bag beside what the party keeps of it.
class ResultSequence {
public:
    /// The prefab `stage/result`.
    bool Init(const engine::Ref<engine::Transform>& root);

    struct Result {
        bool isDefeat;
        LocalizedText earned;
        LocalizedText kept;
    };
    /// The bag is updated by its owner.
    void Show(const Result& result, LootScreen& bag);
    /// Once a frame.
    void Update();

    /// The card can be read.
    bool IsOpen() const { return window_.IsOpen(); }
    /// The player has seen all of it.
    bool IsOver() const;

private:
    Window window_;
    engine::Ref<TextLabel> title_;
    engine::Ref<TextLabel> message_;
    std::array<engine::Ref<engine::Image>, 4> faces_;
    /// The light of the fire on the card.
    engine::Ref<engine::GameObject> warmth_;
    std::optional<LocalizedText> kept_;
    /// Null before the stage has ended.
    LootScreen* bag_ = nullptr;
    bool wasBagShown_ = false;
};

}  // namespace game
