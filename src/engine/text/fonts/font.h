#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/object/asset.h"
#include "engine/text/fonts/font_face.h"
#include "engine/text/fonts/sprite_sheet.h"

namespace engine {

class Material;

/// How the letters of a font are kept.
enum class GlyphRenderMode {
    /// Sharp at all sizes.
    DistanceField,
    /// As they look at one size: soft when they are shown larger.
    SmoothBitmap,
};

/// The letters that texts are written in: fonts of the system, named by their families.
class Font : public ScriptableObject {
public:
    /// Each character comes from the first one that has it. One that isn't installed is a logged
    /// error, and the next one serves.
    std::vector<std::string> families;
    /// 400 for regular letters, 700 for bold ones.
    int weight = 400;

    /// May be null.
    Ref<SpriteSheet> sprites;
    GlyphRenderMode renderMode = GlyphRenderMode::DistanceField;
    /// What its letters are drawn with; null for the one that fonts share.
    Ref<Material> ownMaterial;

    /// Another font with the letters of `source`, and a material that no other has.
    static Ref<Font> CreateFontAsset(const Ref<Font>& source,
                                     GlyphRenderMode renderMode = GlyphRenderMode::DistanceField);

    /// Whether its first family has the character or, with the fallbacks, any of them.
    bool HasCharacter(char32_t character, bool searchFallbacks = false);

    /// What the letters of all fonts are drawn with that have none of their own.
    static Ref<Material> material();
    /// What letters in the world are drawn with that light falls on.
    static Ref<Material> litMaterial();

    /// The face that says how high a line is. Raises an error when no family is installed.
    const FontFace& mainFace();
    /// What shows the character. When no family has it: a box, or null if it would show nothing.
    Glyph* FindGlyph(char32_t character, bool isBold);

    static void Describe(Type<Font>& type);

private:
    /// Null when it isn't installed. A face is opened when it is first asked for: the large ones
    /// take their time.
    FontFace* Face(size_t family, bool isBold);

    /// By weight: regular ones, bold ones; as far as they were opened.
    std::array<std::vector<FontFace*>, 2> faces_;
};

}  // namespace engine
