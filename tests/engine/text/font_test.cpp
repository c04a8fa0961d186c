#include "engine/text/fonts/font.h"

#include "engine/base/utf8.h"
#include "engine/content/resources.h"
#include "engine/text/rich_text.h"
#include "engine/text/rich_text_3d.h"
#include "test_world.h"

namespace engine {
namespace {

TEST(Font, EachLanguageHasAFontWithItsTypicalLetters) {
    TestWorld world;
    struct Case {
        const char* font;
        const char* letters;
    };
    for (auto [name, letters] : {
             Case{"english", "AZaz09.,:;!?'\"()&%+-–—’“”…"},
             Case{"french", "ÀÂÆÇÉÈÊËÎÏÔŒÙÛÜŸàâæçéèêëîïôœùûüÿ«»’\u00a0\u202f"},
             Case{"german", "ÄÖÜẞäöüß„“‚‘"},
             Case{"spanish", "ÁÉÍÑÓÚÜáéíñóúü¡¿ºª"},
             Case{"polish", "ĄĆĘŁŃÓŚŹŻąćęłńóśźż„”"},
             Case{"portuguese", "ÀÁÂÃÇÉÊÍÓÔÕÚàáâãçéêíóôõú"},
             Case{"japanese", "あぁんアァンー々〆、。「」・！？戦闘開始設定憂鬱０９ABCabc"},
             Case{"chinesesimplified", "战斗开始设置语言简体，。“”！？《》ABCabc"},
             // The game isn't translated into Russian, but players may have Cyrillic names.
             Case{"english", "БГДЖЗИЙЛПУФЦЧШЩЪЫЬЭЮЯЁбгджзийлпуфцчшщъыьэюяё"},
         }) {
        const auto font = Resources::Load<Font>(std::string("fonts/font_") + name);
        ASSERT_TRUE(font) << name;
        for (std::string_view rest = letters; !rest.empty();) {
            const char32_t letter = TakeCodePoint(rest);
            EXPECT_TRUE(font->HasCharacter(letter))
                << name << " lacks the code point " << uint32_t{letter};
        }
    }
}

TEST(Font, FindsMissingCharactersInItsFallbackFamilies) {
    TestWorld world;
    const auto font = Asset::Create<Font>();
    font->families = {"Noto Sans", "Noto Sans CJK JP"};

    EXPECT_FALSE(font->HasCharacter(U'戦'));
    EXPECT_TRUE(font->HasCharacter(U'戦', true));
    EXPECT_FALSE(font->HasCharacter(U'\U0010FFFF', true));
    EXPECT_EQ(font->FindGlyph(U'\U0010FFFF', false), font->FindGlyph(U'\uE123', false))
        << "no family has these characters, so both should be shown as the same box";
    EXPECT_EQ(font->FindGlyph(U'\u0007', false), nullptr);
}

TEST(Font, LogsAMissingFamilyAndUsesTheNextOne) {
    TestWorld world;
    const auto font = Asset::Create<Font>();
    font->SetName("title");
    font->families = {"No Such Letters", "Noto Sans"};

    EXPECT_NE(font->FindGlyph(U'a', false), nullptr);
    EXPECT_NE(font->FindGlyph(U'b', true), nullptr);
    world.expectedErrors = 1;
    EXPECT_EQ(Log::lines().back().text,
              "the font title needs the family No Such Letters, which isn't installed");
}

TEST(Font, CreateFontAssetGivesTheFontItsOwnMaterial) {
    TestWorld world;
    const auto source = Resources::Load<Font>("fonts/font_english");
    const auto sharp = Font::CreateFontAsset(source);
    const auto soft = Font::CreateFontAsset(source, GlyphRenderMode::SmoothBitmap);
    EXPECT_NE(sharp->ownMaterial, soft->ownMaterial);

    auto sign = world.Add<RichText3D>();
    auto label = world.Add<RichText>();
    auto other = Asset::Create<Material>(Shader::Find("text"));
    for (RichTextBase* text :
         {static_cast<RichTextBase*>(sign.Get()), static_cast<RichTextBase*>(label.Get())}) {
        text->SetText("o");
        for (const auto& font : {soft, source, sharp}) {
            text->SetFont(font);
            text->ForceMeshUpdate();
            EXPECT_EQ(text->fontSharedMaterial(),
                      font == source ? Font::material() : font->ownMaterial);
        }
        text->SetFontSharedMaterial(other);
        text->SetFont(soft);
        text->ForceMeshUpdate();
        EXPECT_EQ(text->fontSharedMaterial(), other);
    }
    // A material without a texture, as content defines it, gets the texture with the glyphs.
    sharp->ownMaterial = Asset::Create<Material>(Shader::Find("text"));
    auto plain = world.Add<RichText3D>();
    plain->SetFont(sharp);
    EXPECT_TRUE(plain->fontSharedMaterial()->mainTexture());
    // With `SmoothBitmap`, the text shows another image in the atlas than the distance field.
    const Glyph& letter = *source->FindGlyph(U'o', false);
    EXPECT_NE(sign->shownMesh()->uv()[0], letter.pictures[0].uv.position());
}

}  // namespace
}  // namespace engine
