#pragma once

#include <vector>

#include "data/localized_text.h"
#include "ui/hint_text.h"

namespace game {

/// A page of the dialog on the run map (`PagedInfoViewer`): a message, and the answers from which
/// the player chooses.
struct InfoPage {
    enum class Kind {
        Event = 0,
        Shop = 1,
        Purchased = 2,
        PurchaseFailed = 3,
        Rest = 4,
        Reward = 5,
        /// The choices are names of characters, which the player may have typed.
        Party = 6,
        Items = 7,
    };

    Kind kind = Kind::Event;
    LocalizedText message;
    /// Text id of the heading. With 0, the page gets the heading of the page below it in the stack.
    int headingTextId = 0;
    /// Text id of the line of hints below the page.
    int hintTextId = HintText::choose;
    /// The answers from which the player chooses. Only the first four are shown.
    std::vector<LocalizedText> choices = {};
    /// For each choice, a text that is shown below the message while the choice is selected. Empty
    /// on most pages.
    std::vector<LocalizedText> details = {};
    /// For each choice, a number such as an item id, which tells the owner of the dialog what to do
    /// if the player chooses it. Empty on pages that don't need it.
    std::vector<int> choiceCodes = {};
    /// Index of the selected choice.
    int selected = 0;
};

}  // namespace game
