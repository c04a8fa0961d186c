#pragma once

#include <unordered_map>

#include "engine/graphics/assets/texture.h"
#include "engine/text/fonts/font_face.h"

namespace engine {

/// One texture with the pictures of all letters that were shown, whatever their font: a canvas full
/// of texts is drawn in one go. They are distance fields, but for fonts that want bitmaps.
class GlyphAtlas {
public:
    static GlyphAtlas& current();

    /// The glyph's picture for texts of this font size. A full atlas starts afresh, under another
    /// age; every text has to be made again then.
    const GlyphPicture& Show(Glyph& glyph, float fontSize) {
        const bool isLarge = fontSize > small;
        GlyphPicture& picture = glyph.pictures[isLarge];
        if (picture.atlasAge != age_) Add(glyph, isLarge ? large : small, picture);
        return picture;
    }

    /// For fonts that keep their letters as bitmaps.
    const GlyphPicture& ShowBitmap(Glyph& glyph) {
        GlyphPicture& picture = bitmaps_[&glyph];
        if (picture.atlasAge != age_) Add(glyph, bitmap, picture);
        return picture;
    }

    uint32_t age() const { return age_; }
    const Ref<Texture2D>& texture() const { return texture_; }

    GlyphAtlas();

private:
    /// The font sizes at which letters are drawn into the atlas. When they are shown much larger,
    /// their corners become round; a large one costs six times as much.
    static constexpr int small = 64;
    static constexpr int large = 160;
    static constexpr int bitmap = 90;

    void Add(const Glyph& glyph, int fontSize, GlyphPicture& picture);
    /// The lower left corner of room for a picture.
    Vector2Int Reserve(int width, int height);

    Ref<Texture2D> texture_;
    std::unordered_map<const Glyph*, GlyphPicture> bitmaps_;
    uint32_t age_ = 1;
    /// Pictures stand in rows, each as high as its highest one.
    int x_ = 0;
    int y_ = 0;
    int rowHeight_ = 0;
};

}  // namespace engine
