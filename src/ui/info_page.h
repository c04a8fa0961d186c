#pragma once

#include <vector>

#include "data/localized_text.h"
#include "ui/hint_text.h"

namespace game {

/// What is said at a place on the run map, and what the party can answer.
struct InfoPage {
    enum class Kind {
        Event = 0,
        Shop = 1,
        Purchased = 2,
        PurchaseFailed = 3,
        Rest = 4,
        Reward = 5,
        /// Its choices are names that players have typed.
        Party = 6,
        Items = 7,
    };

    Kind kind = Kind::Event;
    LocalizedText message;
    /// 0 for that of the page below.
    int headingTextId = 0;
    int hintTextId = HintText::choose;
    /// The first four can be seen.
    std::vector<LocalizedText> choices = {};
    /// What is said of each choice, below the message, while it is selected. Most pages have none.
    std::vector<LocalizedText> details = {};
    /// What each choice stands for, on pages that need it.
    std::vector<int> choiceCodes = {};
    /// Counts the choices from 0.
    int selected = 0;
};

}  // namespace game
