#pragma once

#include <variant>

#include "data/localized_text.h"
#include "services/options/game_options.h"

namespace game {

/// A value of a setting, with the text that the options screen shows for it. `category` identifies
/// the setting: it is a value of `OptionsCategories`.
class OptionValue {
public:
    /// Empty for no value; a bool for a switch; an int for a number, a language, a full-screen
    /// mode, or the `DeviceCode` of a key or button; a vector for a resolution.
    using Value = std::variant<std::monostate, bool, int, engine::Vector2Int>;

    explicit OptionValue(int category, Value value = {});
    /// Returns the value that the setting has in `options`. If the current screen doesn't support
    /// the chosen window mode, returns the mode that is used instead.
    static OptionValue LoadFrom(GameOptions options, int category);

    /// Writes the value into `options`. For a key or button, the result says whether it was
    /// accepted, and which other actions got another key or button because of that. Throws if the
    /// value's type doesn't fit the setting.
    BindingAssignResult ApplyTo(GameOptions& options) const;

    int Category() const { return category_; }
    const Value& Get() const { return value_; }
    const LocalizedText& Label() const { return label_; }

    /// Returns whether setting and value are the same. Two empty values are never equal.
    bool operator==(const OptionValue& other) const;

private:
    int category_;
    Value value_;
    LocalizedText label_;
};

}  // namespace game
