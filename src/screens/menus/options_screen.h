#pragma once

#include <array>

#include "services/options/game_options.h"
#include "ui/choice_dialog.h"
#include "ui/list_menu.h"

namespace engine {
class Slider;
}

namespace game {

class OptionValue;

/// All that a player can set. At the left are the pages, and below them what to do with his
/// changes; at the right the settings of a page. What he changes is a copy: volumes and brightness
/// can be tried at once, all else holds when he applies it.
class OptionsScreen {
public:
    /// The object `Options`.
    bool Init(const engine::Ref<engine::Transform>& parent);
    void Open();
    void Close();
    /// Once a frame.
    void Update();
    bool IsVisible() const { return window_.IsVisible(); }

    /// When the player cancels. Otherwise whoever has opened it closes it.
    bool closesItself = true;
    /// Only where nobody plays: what a journey has said stays in its language.
    bool offersLanguage = false;

private:
    static constexpr int rowCount = 7;

    struct Row {
        engine::Ref<TextLabel> name;
        /// Of a choice, and of a level.
        engine::Ref<TextLabel> value;
        engine::Ref<TextLabel> level;
        engine::Ref<engine::Slider> slider;
        // They step to the next choice.
        engine::Ref<engine::GameObject> previous;
        engine::Ref<engine::GameObject> next;
    };

    void FindEntries();
    void FindRows();

    bool IsDialogVisible() const;

    // At the left.

    void ShowPage(int page);
    void ConfirmEntry();
    void Apply();
    void RestoreDefaults();
    /// As it was when he last applied anything.
    void Revert();

    // At the right.

    bool IsModified(int page) const;
    /// The one that is shown comes first.
    int FindModifiedPage() const;
    /// Where cancelling leads from the left: from the two buttons to the page that is shown, from a
    /// page to what he has changed.
    int FindWayBack() const;
    void EnterPage();
    /// To the row that was selected there.
    void ReturnToPage(int page);
    void SetInPage(bool isInPage);
    void ShowHints();
    void LeavePage();
    void FillRows();
    int SelectedCategory() const { return categories_[list_.AbsoluteSelected()]; }
    void ShowDescription();
    void UpdatePage();
    void Step(int row, bool previous);
    void SetLevel(int row, int level);
    void Change(const OptionValue& value);
    void CaptureBinding();
    /// The player presses the key or button that he wants.
    void CaptureCode();

    Window window_;
    MenuCursor entries_;
    /// One a page: that of the open one shows, wherever the cursor is.
    std::vector<engine::Ref<engine::GameObject>> openMarks_;
    ListMenu list_;
    /// The player chooses from the settings, not from the pages.
    bool isInPage_ = false;
    /// He has gone to the two buttons below the pages, or pressed one.
    bool isAtButtons_ = false;
    static constexpr int none = -1;
    int page_ = none;
    std::vector<int> categories_;
    std::array<Row, rowCount> rows_;
    engine::Ref<TextLabel> apply_;
    engine::Ref<TextLabel> description_;
    engine::Ref<TextLabel> hints_;
    /// The rows show what is set; nobody moves them.
    bool isFilling_ = false;

    GameOptions edited_;

    ChoiceDialog question_;
    std::function<void()> onYes_;
    ChoiceDialog capture_;
    ChoiceDialog notice_;
};

}  // namespace game
