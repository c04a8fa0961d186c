#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game {

/// A text as whoever shows it keeps it. What it says is made each time somebody asks, so that it
/// follows the language and whatever else it tells of.
class LocalizedText {
public:
    /// Makes what is shown of what the table says.
    using Format = std::function<std::string(const std::string& text)>;

    /// The table's text of this id.
    explicit LocalizedText(int textId, Format format = {})
        : TextId(textId), format_(std::move(format)) {}

    std::string GetText() const;

    /// 0 for a text that no table has.
    int TextId;

private:
    Format format_;
};

// Texts that no table has: they say what they are given.

LocalizedText LiteralText(std::string text);
LocalizedText LiteralText(int number);
/// Its first three digits, and whole from 100 on, with the mark that the language has for decimals.
LocalizedText LiteralText(float number);

/// All of them one after the other, with this between them.
LocalizedText JoinedText(std::vector<LocalizedText> texts, std::string between = "");

/// What stands where a table's text says `{name}`.
struct TextValue {
    std::string_view name;
    LocalizedText text;
};
LocalizedText FilledText(int textId, std::vector<TextValue> values);

/// Puts in place of each `{name}` what `find` gives for it. A name for which it gives nothing stays
/// as it is written, and so does a name within what it gives.
std::string ReplaceNames(
    std::string_view text,
    const std::function<std::optional<std::string>(std::string_view name)>& find);
std::string ReplaceNames(std::string_view text, const std::vector<TextValue>& values);

}  // namespace game
