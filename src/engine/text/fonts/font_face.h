#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/math/rect.h"
#include "engine/text/fonts/distance_field.h"

struct FT_FaceRec_;
struct hb_buffer_t;
struct hb_font_t;

namespace engine {

class FontFace;

/// What the atlas shows of a letter.
struct GlyphPicture {
    /// Where it goes, seen from the pen on the baseline, in shares of the font size. A letter that
    /// is empty, as the space, has no size.
    Rect box;
    /// The part of the atlas.
    Rect uv;
    uint32_t atlasAge = 0;
};

/// A letter of one face.
struct Glyph {
    FontFace* face = nullptr;
    /// In the font file.
    uint32_t index = 0;
    /// How far the pen goes on, as a share of the font size.
    float advance = 0.0f;
    /// One for small letters, one for large ones.
    std::array<GlyphPicture, 2> pictures;
};

/// One weight of one family of letters: a font file of the system, which is read as far as letters
/// are asked for.
class FontFace {
public:
    /// Null when none is installed. `weight` is 400 for regular, 700 for bold letters; the nearest
    /// that there is serves.
    static FontFace* Find(const std::string& family, int weight);

    /// Null when the face lacks the character.
    Glyph* FindGlyph(char32_t character) {
        if (character > lastCharacter) return nullptr;
        const auto& page = pages_[character / pageSize];
        Entry* entry = page ? &(*page)[character % pageSize] : nullptr;
        if (!entry || !entry->isKnown) entry = &Read(character);
        return entry->glyph.face ? &entry->glyph : nullptr;
    }
    /// What stands for a character that nobody has.
    Glyph* missingGlyph() { return &missing_; }

    /// How much further apart the two stand than their advance says; mostly below 0.
    float Kerning(char32_t left, char32_t right);

    /// The line's upper and lower edge. Its letters stand in the middle.
    float ascender() const { return ascender_; }
    float descender() const { return descender_; }

    /// How much of each pixel the glyph covers, at this font size. `corner` is the lower left one.
    GrayBitmap Draw(uint32_t index, int size, Vector2Int& corner) const;

    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

private:
    struct Faces;
    struct Entry {
        Glyph glyph;
        bool isKnown = false;
    };
    static constexpr char32_t lastCharacter = 0x10FFFF;
    static constexpr size_t pageSize = 256;
    using Page = std::array<Entry, pageSize>;

    FontFace(FT_FaceRec_* face, const std::string& file, int index);

    Entry& Read(char32_t character);

    FT_FaceRec_* face_;
    hb_font_t* shaper_;
    hb_buffer_t* pair_;
    float ascender_ = 0.0f;
    float descender_ = 0.0f;
    Glyph missing_;
    std::array<std::unique_ptr<Page>, lastCharacter / pageSize + 1> pages_;
    std::unordered_map<uint32_t, float> kerning_;
};

}  // namespace engine
