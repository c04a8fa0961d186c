#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/base/error.h"
#include "engine/text/text_layout.h"

namespace engine {

/// A list that checks who looks into it: a place outside of it is an `ArgumentError`.
template <class T>
class TextTable {
public:
    int size() const { return static_cast<int>(entries_.size()); }
    void Resize(int size) { entries_.resize(static_cast<size_t>(size)); }

    T& operator[](int index) { return *Find(entries_, index, 1); }
    const T& operator[](int index) const { return *Find(entries_, index, 1); }

    /// What a mesh says of the four corners of a letter, from its `vertexIndex` on: bottom left,
    /// top left, top right, bottom right.
    std::span<T, 4> Corners(int vertexIndex) {
        return std::span<T, 4>(Find(entries_, vertexIndex, 4), 4);
    }
    std::span<const T, 4> Corners(int vertexIndex) const {
        return std::span<const T, 4>(Find(entries_, vertexIndex, 4), 4);
    }

    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

private:
    static auto Find(auto& entries, int index, size_t count) {
        if (index < 0 || static_cast<size_t>(index) + count > entries.size()) {
            throw ArgumentError("a text's table has no such place");
        }
        return entries.data() + index;
    }

    std::vector<T> entries_;
};

enum class TextElementType { Character = 0, Sprite = 1 };

/// A character of a text, in the object's own space.
struct TextCharacterInfo {
    /// U+FFFC for a sprite.
    char32_t character = 0;
    TextElementType elementType = TextElementType::Character;
    /// It has four corners in a mesh. Spaces have none, nor has what `maxVisibleCharacters` hides.
    bool isVisible = false;
    int meshIndex = 0;
    int vertexIndex = 0;

    float baseLine = 0.0f;
    /// Around what is to be seen of it.
    Rect box;
    Vector3 bottomLeft() const { return {box.x, box.y, 0.0f}; }
    Vector3 topRight() const { return {box.xMax(), box.yMax(), 0.0f}; }
    Vector3 bottomRight() const { return {box.xMax(), box.y, 0.0f}; }
    /// Where the pointer finds it: up to the next letter, and as high as the line. Without size
    /// when it is hidden.
    Rect cell;
};

/// Characters that follow each other: a word, a line, a link.
struct TextRange {
    int firstCharacterIndex = 0;
    int characterCount = 0;

    int lastCharacterIndex() const { return firstCharacterIndex + characterCount - 1; }
    bool Contains(int character) const {
        return character >= firstCharacterIndex && character <= lastCharacterIndex();
    }
};

struct TextLinkInfo : TextRange {
    /// What the markup calls it.
    std::string id;
};

/// The corners of all letters that are drawn alike, four each. Later ones lie on top.
struct TextMeshInfo {
    TextTable<Vector3> vertices;
    TextTable<Vector2> uvs0;
    TextTable<Color32> colors32;

    void Assign(const std::vector<TextQuad>& quads);

    /// Lets two letters change their places. Both are named by their first corners.
    void SwapVertexData(int a, int b);
};

/// What a text consists of. The counts say how many entries of a table hold; the tables keep those
/// beyond them, so what stood in a longer text can still be looked up.
struct TextInfo {
    /// Spaces, line feeds and sprites included.
    int characterCount = 0;
    int wordCount = 0;
    int lineCount = 0;
    int linkCount = 0;

    TextTable<TextCharacterInfo> characterInfo;
    TextTable<TextRange> wordInfo;
    TextTable<TextRange> lineInfo;
    TextTable<TextLinkInfo> linkInfo;

    /// The letters, and after them the sprites if there are any. A copy keeps how the text was.
    TextTable<TextMeshInfo> meshInfo;

    /// The characters of a word, a line or a link, as far as they are there.
    std::string GetText(const TextRange& range) const;

private:
    friend class RichTextBase;

    struct Source {
        std::string_view text;
        bool hasMarkup;
        const TextLayout& layout;
        size_t visibleCount;
        const std::vector<TextQuad>& glyphs;
        const std::vector<TextQuad>& sprites;
    };
    void Read(const Source& source);
    void ReadCharacters(const Source& source);
    void ReadWords();
    void ReadLinks(const Source& source);
};

}  // namespace engine
