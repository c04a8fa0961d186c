#pragma once

#include "data/localized_text.h"
#include "ui/menu_cursor.h"
#include "ui/window.h"

namespace game {

/// Asks the player something, or tells him something, over all other windows. Whoever needs an
/// answer owns one:
///
///     if (dialog_.IsOpen()) dialog_.Update();
///     if (dialog_.DecidedThisFrame() && dialog_.GetChosenValue() == ChoiceDialog::accept) Quit();
///     dialog_.Tick();
class ChoiceDialog {
public:
    enum class Type {
        Question = 0,
        /// One button, which gives `accept`.
        Notice = 1,
        /// One button, which gives `refuse`.
        Refusal = 2,
        /// Stays until its owner closes it or the player cancels.
        Message = 3,
    };

    static constexpr int accept = 0;
    static constexpr int refuse = 1;
    static constexpr int none = -1;

    ChoiceDialog() = default;
    ChoiceDialog(const ChoiceDialog&) = delete;
    ChoiceDialog& operator=(const ChoiceDialog&) = delete;

    /// Among all canvases. For `Init`.
    int sortingOrder = 110;

    bool Init(const engine::Ref<engine::Transform>& parent, Type type = Type::Question);
    /// Makes its window larger.
    void Grow(engine::Vector2 size);
    engine::Ref<TextLabel> headerLabel;

    void Show(const LocalizedText& message);
    void ShowTextId(int textId) { Show(LocalizedText(textId)); }
    void Close() { window_.CloseSilently(); }

    /// In each frame in which the player's input is meant for the dialog; true when it has used it.
    bool Update();
    /// In every frame.
    void Tick() { window_.Update(); }

    bool IsVisible() const { return window_.IsVisible(); }
    bool IsOpen() const { return window_.IsOpen(); }
    bool ClosedThisFrame() const { return window_.panel.closedThisFrame; }

    /// The player has pressed a button, or confirmed a dialog without one.
    bool DecidedThisFrame() const;
    /// That of the pressed button until the next question; `none` for who has cancelled.
    int GetChosenValue() const { return chosenValue_; }
    bool DecidedByPointer() const;

    const engine::Ref<engine::GameObject>& Root() const { return window_.Root(); }

private:
    /// Each question begins anew, with the button on the side that the player asks for.
    class ButtonCursor : public VerticalMenuCursor {
        int Step(int index, engine::Vector2Int way) const override;
    };

    void Decide(int value);
    void Cancel();

    Type type_ = Type::Question;
    Window window_;
    engine::Ref<TextLabel> messageLabel_;
    ButtonCursor cursor_;
    /// Those of its buttons.
    std::vector<int> values_;
    int chosenValue_ = none;
    int decidedFrame_ = 0;
};

}  // namespace game
