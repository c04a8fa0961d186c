#pragma once

#include "engine/object/behaviour.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/input_field.h"
#include "engine/widgets/scrollbar.h"

namespace game {

/// Appends each line that a field submits to a log, with the time, and lets the player type on.
class ChatLogInput : public engine::Behaviour {
public:
    engine::Ref<engine::InputField> inputField;
    /// May be null.
    engine::Ref<engine::RichTextBase> logText;
    /// Goes to the log's end. May be null.
    engine::Ref<engine::Scrollbar> logScrollbar;

    void AppendToLog(const std::string& line);

    static void Describe(engine::Type<ChatLogInput>& type);

private:
    void Enable();
    void Disable();
    engine::Coroutine ScrollToEnd();
};

/// Says what is chosen in two lists.
class DropdownSelectionLabel : public engine::Behaviour {
public:
    engine::Ref<engine::RichTextBase> label;
    engine::Ref<engine::Dropdown> firstDropdown;
    engine::Ref<engine::Dropdown> secondDropdown;

    /// For the scene to wire to an event.
    void ShowSelection();

    static void Describe(engine::Type<DropdownSelectionLabel>& type);
};

/// Lets digits in, and nothing else.
class DigitsOnlyValidator : public engine::InputValidator {
public:
    char32_t Validate(std::string& text, int& caret, char32_t character) override;

    static void Describe(engine::Type<DigitsOnlyValidator>& type) { type.Base<InputValidator>(); }
};

/// Writes ten digits as a phone number: "(030) 123-4567". It asks not what the characters are, and
/// takes no more of them than fit.
class PhoneNumberFormatter : public engine::InputValidator {
public:
    char32_t Validate(std::string& text, int& caret, char32_t character) override;

    static void Describe(engine::Type<PhoneNumberFormatter>& type) { type.Base<InputValidator>(); }
};

}  // namespace game
