#include "engine/base/utf8.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Utf8, SplitsTextIntoGraphemeClusters) {
    EXPECT_EQ(
        Graphemes("e\u0301🇯🇵🇫🇷名👩‍👧\r\n!"),
        (std::vector<std::string_view>{"e\u0301", "🇯🇵", "🇫🇷", "名", "👩‍👧", "\r\n", "!"}));
    EXPECT_TRUE(Graphemes("").empty());
}

TEST(Utf8, ConvertsUtf16PositionsToByteOffsets) {
    struct Case {
        size_t units;
        const char* expected;
    };
    const std::string_view text = "aé名👩b";
    EXPECT_EQ(Utf16Length(text), 6u);
    for (auto [units, expected] : {
             Case{0, ""},
             Case{2, "aé"},
             Case{3, "aé名"},
             Case{4, "aé名"},
             Case{5, "aé名👩"},
             Case{99, "aé名👩b"},
         }) {
        EXPECT_EQ(text.substr(0, ByteAfterUtf16(text, units)), expected) << units;
    }
}

TEST(Utf8, DecodesInvalidBytesAsReplacementCharacters) {
    std::string_view text = "a\xC3(\xF0\x9F";
    std::u32string codePoints;
    while (!text.empty()) codePoints += TakeCodePoint(text);
    EXPECT_EQ(codePoints, U"a\uFFFD(\uFFFD\uFFFD");
}

}  // namespace
}  // namespace engine
