#pragma once

#include <variant>

#include "data/localized_text.h"
#include "services/options/game_options.h"

namespace game {

/// A value of one setting, and the text that says it: one that is chosen now, or could be.
class OptionValue {
public:
    /// Nothing yet; a switch; a number, a language, a mode or a `DeviceCode`; a resolution.
    using Value = std::variant<std::monostate, bool, int, engine::Vector2Int>;

    explicit OptionValue(int category, Value value = {});
    static OptionValue LoadFrom(GameOptions options, int category);

    /// A key or a button may be refused, or change others. A value of another kind than the
    /// setting's is an error.
    BindingAssignResult ApplyTo(GameOptions& options) const;

    int Category() const { return category_; }
    const Value& Get() const { return value_; }
    const LocalizedText& Label() const { return label_; }

    /// Two without a value are not equal.
    bool operator==(const OptionValue& other) const;

private:
    int category_;
    Value value_;
    LocalizedText label_;
};

}  // namespace game
