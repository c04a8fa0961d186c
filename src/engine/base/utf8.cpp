#include "engine/base/utf8.h"

#include <utf8proc.h>

namespace engine {

namespace {

size_t Utf16Units(char32_t codePoint) { return codePoint > 0xFFFF ? 2 : 1; }

}  // namespace

char32_t TakeCodePoint(std::string_view& text) {
    utf8proc_int32_t codePoint = 0;
    auto bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
    auto size = utf8proc_iterate(bytes, static_cast<utf8proc_ssize_t>(text.size()), &codePoint);
    text.remove_prefix(size > 0 ? size : 1);
    return size > 0 ? codePoint : U'\uFFFD';
}

void AppendUtf8(std::string& text, char32_t codePoint) {
    utf8proc_uint8_t bytes[4];
    auto size = utf8proc_encode_char(static_cast<utf8proc_int32_t>(codePoint), bytes);
    text.append(reinterpret_cast<const char*>(bytes), size);
}

std::vector<std::string_view> Graphemes(std::string_view text) {
    std::vector<std::string_view> graphemes;
    utf8proc_int32_t state = 0;
    char32_t before = 0;
    while (!text.empty()) {
        auto start = text.data();
        char32_t codePoint = TakeCodePoint(text);
        if (graphemes.empty() || utf8proc_grapheme_break_stateful(before, codePoint, &state)) {
            graphemes.emplace_back(start, text.data() - start);
        } else {
            start = graphemes.back().data();
            graphemes.back() = {start, size_t(text.data() - start)};
        }
        before = codePoint;
    }
    return graphemes;
}

size_t Utf16Length(std::string_view text) {
    size_t units = 0;
    while (!text.empty()) units += Utf16Units(TakeCodePoint(text));
    return units;
}

size_t ByteAfterUtf16(std::string_view text, size_t units) {
    auto rest = text;
    while (!rest.empty()) {
        auto next = rest;
        auto size = Utf16Units(TakeCodePoint(next));
        if (size > units) break;
        units -= size;
        rest = next;
    }
    return text.size() - rest.size();
}

}  // namespace engine
