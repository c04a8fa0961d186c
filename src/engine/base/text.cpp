#include "engine/base/text.h"

#include <utf8proc.h>

#include <charconv>
#include <cmath>

#include "engine/base/utf8.h"

namespace engine {

namespace {

constexpr std::string_view whiteSpace = " \t\n\v\f\r";

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

std::string WithoutGroupSeparators(std::string_view text) {
    std::string result;
    bool whole = true;
    for (char c : text) {
        if (c == ',' && whole && !result.empty() && IsDigit(result.back())) continue;
        whole = whole && (IsDigit(c) || c == '-');
        result += c;
    }
    return result;
}

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace

template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
    auto first = text.find_first_not_of(whiteSpace);
    if (first == text.npos) return std::nullopt;
    text = text.substr(first, text.find_last_not_of(whiteSpace) + 1 - first);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);

    if constexpr (std::is_floating_point_v<Number>) {
        auto number = ParseWhole<Number>(WithoutGroupSeparators(text));
        return number && std::isfinite(*number) ? number : std::nullopt;
    } else {
        return ParseWhole<Number>(text);
    }
}

template std::optional<short> ParseNumber(std::string_view);
template std::optional<int> ParseNumber(std::string_view);
template std::optional<int64_t> ParseNumber(std::string_view);
template std::optional<float> ParseNumber(std::string_view);
template std::optional<double> ParseNumber(std::string_view);

std::string ReplaceFirst(std::string_view text, std::string_view search, std::string_view with) {
    std::string result(text);
    auto at = search.empty() ? text.npos : text.find(search);
    if (at != text.npos) result.replace(at, search.size(), with);
    return result;
}

std::string ReplaceAll(std::string_view text, std::string_view search, std::string_view with) {
    std::string result;
    while (!search.empty()) {
        auto at = text.find(search);
        if (at == text.npos) break;
        result.append(text.substr(0, at)).append(with);
        text.remove_prefix(at + search.size());
    }
    return result.append(text);
}

std::string ToLower(std::string_view text) {
    std::string result;
    while (!text.empty()) AppendUtf8(result, utf8proc_tolower(TakeCodePoint(text)));
    return result;
}

}  // namespace engine
