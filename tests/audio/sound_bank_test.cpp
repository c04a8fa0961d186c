#include "audio/sound_bank.h"

#include "engine/audio/make_clip.h"
#include "test_world.h"

namespace game {
namespace {

TEST(SoundBank, OnlyLightAndHeavyAttacksHaveAWindUpSound) {
    engine::TestWorld world;
    auto bank = world.Add<SoundBank>();
    auto hum = engine::MakeClip("hum", 0.1f);
    auto roar = engine::MakeClip("roar", 0.1f);
    bank->LightWindUpSfx = hum;
    bank->HeavyWindUpSfx = roar;
    EXPECT_EQ(SoundBank::GetClipForType(10), hum);
    EXPECT_EQ(SoundBank::GetClipForType(20), roar);
    EXPECT_EQ(SoundBank::GetClipForType(0), nullptr);
    EXPECT_EQ(SoundBank::GetClipForType(15), nullptr);
}

}  // namespace
}  // namespace game
