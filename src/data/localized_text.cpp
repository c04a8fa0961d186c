#include "data/localized_text.h"

#include <cmath>
#include <cstdio>

#include "data/data_tables.h"

namespace game {

std::string LocalizedText::GetText() const {
    const std::string& text = DataTables::GetText(TextId);
    return format_ ? format_(text) : text;
}

LocalizedText LiteralText(std::string text) {
    return LocalizedText(0, [text = std::move(text)](auto&) { return text; });
}

LocalizedText LiteralText(int number) { return LiteralText(std::to_string(number)); }

LocalizedText LiteralText(float number) {
    return LocalizedText(0, [number](auto&) {
        const float size = std::abs(number);
        const int decimals = size < 10.0f ? 2 : size < 100.0f ? 1 : 0;
        char digits[64];
        std::snprintf(digits, sizeof digits, "%.*f", decimals, number);
        std::string text = digits;
        if (decimals > 0) text.erase(text.find_last_not_of('0') + 1);
        if (text.back() == '.') text.pop_back();
        if (text == "-0") return std::string("0");
        const auto mark = text.find('.');
        if (mark != text.npos) text[mark] = Localization::DecimalMark();
        return text;
    });
}

LocalizedText JoinedText(std::vector<LocalizedText> texts, std::string between) {
    return LocalizedText(0, [texts = std::move(texts), between = std::move(between)](auto&) {
        std::string joined;
        for (auto& text : texts) {
            if (&text != &texts.front()) joined += between;
            joined += text.GetText();
        }
        return joined;
    });
}

LocalizedText FilledText(int textId, std::vector<TextValue> values) {
    return LocalizedText(textId, [values = std::move(values)](const std::string& text) {
        return ReplaceNames(text, values);
    });
}

std::string ReplaceNames(
    std::string_view text,
    const std::function<std::optional<std::string>(std::string_view name)>& find) {
    std::string result;
    for (;;) {
        const auto end = text.find('}');
        if (end == text.npos) return result.append(text);
        const auto start = text.substr(0, end).rfind('{');
        auto value =
            start == text.npos ? std::nullopt : find(text.substr(start + 1, end - start - 1));
        result += text.substr(0, value ? start : end + 1);
        if (value) result += *value;
        text.remove_prefix(end + 1);
    }
}

std::string ReplaceNames(std::string_view text, const std::vector<TextValue>& values) {
    return ReplaceNames(text, [&](std::string_view name) -> std::optional<std::string> {
        for (const TextValue& value : values) {
            if (value.name == name) return value.text.GetText();
        }
        return std::nullopt;
    });
}

}  // namespace game
