#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/math/color.h"
#include "engine/math/rect.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {

class Font;
struct Glyph;

/// Where a text stands in its rectangle: 1 left, 2 center or 4 right, and 0x100 at the top, 0x200
/// in the middle or 0x400 at the bottom.
enum class TextAlignment : int {
    TopLeft = 0x101,
    Top = 0x102,
    TopRight = 0x104,
    Left = 0x201,
    Center = 0x202,
    Right = 0x204,
    BottomLeft = 0x401,
    Bottom = 0x402,
    BottomRight = 0x404,
};

/// How a text is laid out.
struct TextStyle {
    Ref<Font> font;
    /// In points.
    float fontSize = 36.0f;
    float unitsPerPoint = 1.0f;
    Color32 color{255, 255, 255, 255};
    TextAlignment alignment = TextAlignment::TopLeft;
    bool hasMarkup = true;
    /// A line that is longer than the rectangle is broken.
    bool wraps = true;
    bool hasKerning = true;
};

/// An upright rectangle that shows a part of a texture.
struct TextQuad {
    Rect place;
    Rect uv;
    Color32 color;
};

/// A text's letters, each in its place.
class TextLayout {
public:
    struct Letter {
        char32_t character = 0;
        /// The number of the picture that stands here, or -1.
        int sprite = -1;
        /// Null for a sprite, a line feed and what the font has nothing for.
        Glyph* glyph = nullptr;
        /// From the line's start to the pen.
        float x = 0.0f;
        /// As a share of the text's font size.
        float size = 1.0f;
        Color32 color;
        /// Its first byte in the text.
        uint32_t start = 0;
    };
    /// Spaces before a break, and a line feed, belong to the line that they end.
    struct Line {
        size_t first = 0;
        size_t end = 0;
        /// Without the spaces at its end.
        float width = 0.0f;
        /// That of its largest letter.
        float size = 1.0f;
        /// The pen at its start, on the baseline.
        Vector2 start;
    };

    /// Without a font nothing is laid out.
    void Arrange(std::string_view text, const TextStyle& style, const Rect& rect);

    const std::vector<Letter>& letters() const { return letters_; }
    const std::vector<Line>& lines() const { return lines_; }
    /// The room that the lines take.
    const Rect& area() const { return area_; }

    /// The upright stroke, of no width, before the letter that begins at this byte.
    Rect CaretAt(size_t byte) const;
    /// The byte whose caret stands nearest to x, in the first line.
    size_t FindByte(float x) const;

    /// From a letter's pen to the next one, as high as its line.
    Rect CellOf(const Line& line, const Letter& letter) const;
    /// Adds what is to be seen of the first `count` letters: glyphs, and sprites of the font.
    void AddQuads(size_t count, std::vector<TextQuad>& glyphs,
                  std::vector<TextQuad>& sprites) const;
    /// The letters that these belong to: of both kinds, in the order of the text.
    std::vector<size_t> FindVisible(size_t count) const;

private:
    /// Calls `add` with the index of each letter that shows something, and its quad.
    template <class Add>
    void ForEachQuad(size_t count, Add add) const;
    /// How much further on than the last letter says it stands; mostly below 0.
    float KerningBefore(const Letter& next) const;
    /// Makes room for a letter that doesn't fit any more. Gives where the pen is then.
    float BreakLine(char32_t next, float pen);
    /// The next line begins with the letter `end`.
    void EndLine(size_t end);
    float Advance(const Letter& letter) const;
    void Place(const Rect& rect, TextAlignment alignment);

    std::vector<Letter> letters_;
    std::vector<Line> lines_;
    size_t textSize_ = 0;
    Rect area_;
    Ref<Font> font_;
    float fontSize_ = 0.0f;
    /// The font size in units of the rectangle.
    float size_ = 0.0f;
    /// Whether any letter has another one.
    bool hasSizes_ = false;
    bool showsBitmaps_ = false;
};

}  // namespace engine
