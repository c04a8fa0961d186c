#include <algorithm>
#include <cmath>

#include "audio/sound_bank.h"
#include "engine/audio/clip_reader.h"
#include "engine/content/keyed_assets.h"
#include "test_world.h"

namespace game {
namespace {

using engine::AudioClip;
using engine::GameObject;
using engine::Ref;

/// The first channel of all that the clip plays, from -1 to 1.
std::vector<float> SamplesOf(const AudioClip& clip) {
    std::vector<float> samples;
    std::vector<int16_t> piece(4096);
    engine::ClipReader reader(clip, 0.0f);
    while (const size_t count = reader.Read(piece, false)) {
        for (size_t i = 0; i < count; i += clip.channels()) samples.push_back(piece[i] / 32768.0f);
    }
    return samples;
}

float LoudestIn(std::span<const float> samples) {
    float loudest = 0.0f;
    for (float sample : samples) loudest = std::max(loudest, std::abs(sample));
    return loudest;
}

/// How far two samples beside each other lie apart at most.
float SteepestIn(std::span<const float> samples) {
    float steepest = 0.0f;
    for (size_t i = 1; i < samples.size(); ++i) {
        steepest = std::max(steepest, std::abs(samples[i] - samples[i - 1]));
    }
    return steepest;
}

void ExpectNoClicks(std::string_view name, const Ref<AudioClip>& clip, bool isLoop) {
    SCOPED_TRACE(name);
    if (!clip) return ADD_FAILURE() << "is missing";
    const auto samples = SamplesOf(*clip);
    ASSERT_GT(samples.size(), 1000u);
    EXPECT_LT(LoudestIn(samples), 0.95f);
    EXPECT_GT(LoudestIn(samples), 0.2f);
    const std::span all(samples);
    if (isLoop) {
        const float step = std::abs(samples.front() - samples.back());
        EXPECT_LE(step, std::max(SteepestIn(all.first(500)), SteepestIn(all.last(500))));
    } else {
        EXPECT_LT(std::abs(samples.front()), 0.03f);
        EXPECT_LT(LoudestIn(all.last(50)), 0.002f);
    }
}

TEST(SoundContent, NeitherClicksNorDistorts) {
    engine::TestWorld world;
    engine::Object::Instantiate(engine::Resources::Load<GameObject>("system/sound_bank"));
    const auto loops = {SoundBank::GetClipForType(10), SoundBank::GetClipForType(20)};
#define SOUND(name)                                \
    ExpectNoClicks(#name, SoundBank::get_##name(), \
                   std::ranges::count(loops, SoundBank::get_##name()) > 0)
#include "audio/sound_bank.inc"

    for (std::string_view label : {"effects", "music"}) {
        const auto clips = engine::KeyedAssets::LoadAll<AudioClip>(label).result();
        EXPECT_FALSE(clips.empty());
        for (auto& clip : clips) ExpectNoClicks(clip->name(), clip, label == "music");
    }
}

}  // namespace
}  // namespace game
