#pragma once

#include <array>
#include <memory>

#include "core/tweens.h"
#include "engine/object/behaviour.h"
#include "showcase/sample_windows.h"
#include "ui/choice_dialog.h"

namespace game {

enum class InputDevice : int;

/// The scene `windows`: a menu, and behind each of its items a window to try out by keys, gamepad
/// and pointer.
class WindowShowcase : public engine::Behaviour {
public:
    static void Describe(engine::Type<WindowShowcase>& type);

private:
    /// As they stand beside each other.
    enum Item { SetOut, Party, Shops, Upgrades, Help, Options, Leave, itemCount };

    void Start();
    void StartMenu();
    void StartWindows();

    void Update();
    void UpdateInput();
    /// The menu's flame burns only while the menu has the player's eye.
    void TendFlame(bool burns);
    void UpdateHints();
    void ShowSelected();
    void Choose();
    void AskToLeave();
    void Ask(const LocalizedText& question, const ChoiceDialog::Answers& answers,
             std::function<void()> onYes);
    void Travel();

    HorizontalMenuCursor menu_;
    int shownItem_ = MenuCursor::none;
    std::array<engine::Ref<TextLabel>, itemCount> labels_;
    engine::Ref<engine::GameObject> marker_;
    Vector3Tween markerWay_;

    /// What opens for each item; nothing for the last one.
    std::array<std::unique_ptr<SampleWindow>, itemCount> windows_;
    ChoiceDialog question_;
    std::function<void()> onYes_;
    ChoiceDialog notice_;
    ChoiceDialog topic_;

    engine::Ref<TextLabel> hints_;
    /// The one that the hints show.
    InputDevice device_{};
    bool isTravelling_ = false;
};

}  // namespace game
