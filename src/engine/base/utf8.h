#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Removes the first code point from a text that isn't empty and returns it; a byte that is no
/// UTF-8 reads as U+FFFD.
char32_t TakeCodePoint(std::string_view& text);

void AppendUtf8(std::string& text, char32_t codePoint);

/// The letters as people see them: a letter with its accents, a flag or a family is one.
std::vector<std::string_view> Graphemes(std::string_view text);

/// Where the game counts letters in UTF-16 units: the length of the text in them, and the byte
/// after so many of them (half a pair counts as none, too many give the text's end).
size_t Utf16Length(std::string_view text);
size_t ByteAfterUtf16(std::string_view text, size_t units);

}  // namespace engine
