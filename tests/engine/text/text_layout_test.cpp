#include "engine/text/text_layout.h"

#include "engine/object/asset.h"
#include "engine/text/fonts/font.h"
#include "test_world.h"

namespace engine {
namespace {

Ref<Font> MakeFont(std::vector<std::string> families) {
    auto font = Asset::Create<Font>();
    font->families = std::move(families);
    return font;
}

/// Returns the bounding box of the text. `style.wraps` must be false.
Rect Around(std::string_view text, const TextStyle& style) {
    TextLayout layout;
    layout.Arrange(text, style, {});
    return layout.area();
}

/// Returns `text` with "|" at its line breaks, in a rectangle that is as wide as the text `room`.
std::string Break(std::string_view text, std::string_view room, TextStyle style) {
    style.wraps = false;
    const float width = Around(room, style).width;
    style.wraps = true;
    TextLayout layout;
    layout.Arrange(text, style, {0.0f, 0.0f, width, 100.0f});
    std::string lines;
    for (const auto& line : layout.lines()) {
        auto start = [&](size_t letter) {
            return letter < layout.letters().size() ? layout.letters()[letter].start : text.size();
        };
        if (!lines.empty()) lines += '|';
        lines += text.substr(start(line.first), start(line.end) - start(line.first));
        EXPECT_LE(line.width, width * 1.0001f) << text;
    }
    return lines;
}

TEST(TextLayout, BreaksLinesByTheRulesOfSeveralLanguages) {
    TestWorld world;
    struct Case {
        const char* text;
        const char* room;
        const char* expected;
    };
    const TextStyle style{MakeFont({"Noto Sans CJK JP"})};
    for (auto [text, room, expected] : {
             Case{"", "mmm", ""},
             Case{"one two three", "one two", "one two |three"},
             Case{"one two  three", "one two", "one two  |three"},
             Case{"one two", "one two", "one two"},
             Case{"one\ntwo\n", "one two", "one\n|two\n|"},
             Case{"\n\n", "m", "\n|\n|"},
             Case{"a pneumonoultramicroscopic word", "pneumono",
                  "a |pneumono|ultramicro|scopic |word"},
             Case{"a well-known fact", "a well-kn", "a well-|known |fact"},
             Case{"from -50 to", "from -5", "from |-50 to"},
             Case{"10\u00a0000 Punkte", "10 000 P", "10\u00a0000 |Punkte"},
             Case{"Pas une faute !", "Pas une faute", "Pas une |faute !"},
             // Small kana and closing punctuation begin a line, and opening punctuation ends one,
             // only if there is no other place for a break.
             Case{"戦闘を開始する。", "戦闘を開", "戦闘を開|始する。"},
             Case{"戦闘を開始する。次", "戦闘を開始する", "戦闘を開始す|る。次"},
             Case{"彼は「はい」と言った", "彼は「", "彼は|「は|い」と|言った"},
             Case{"やった", "やっ", "やっ|た"},
             Case{"チェック", "チ", "チ|ェ|ッ|ク"},
             Case{"开始游戏，继续", "开始游戏", "开始游|戏，继续"},
             Case{"力と魔力＋10", "力と魔力＋", "力と魔力|＋10"},
             Case{"HPを回復", "HPを", "HPを|回復"},
             Case{"全員のHP", "全員のH", "全員の|HP"},
         }) {
        EXPECT_EQ(Break(text, room, style), expected) << text;
    }
}

TEST(TextLayout, ScalesWidthsAndLineHeightsWithTheSizeTag) {
    TestWorld world;
    const TextStyle style{.font = MakeFont({"Noto Sans"}), .wraps = false};
    const Rect one = Around("one", style);
    const Rect mixed = Around("one<size=200%>one</size>\n<size=50%>one</size>", style);
    EXPECT_NEAR(mixed.width, 3.0f * one.width, 0.01f);
    EXPECT_NEAR(mixed.height, 2.5f * one.height, 0.01f);

    TextLayout layout;
    layout.Arrange("x<size=50%>x</size>", style, {});
    std::vector<TextQuad> letters;
    std::vector<TextQuad> sprites;
    layout.AddQuads(2, letters, sprites);
    ASSERT_EQ(letters.size(), 2u);
    EXPECT_NEAR(letters[1].place.height, 0.5f * letters[0].place.height, 0.01f);
    const float baseline = layout.lines()[0].start.y;
    EXPECT_NEAR(letters[1].place.y - baseline, 0.5f * (letters[0].place.y - baseline), 0.01f);
}

}  // namespace
}  // namespace engine
