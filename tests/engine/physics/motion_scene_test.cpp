#include "engine/app/screen.h"
#include "engine/audio/recording_audio_backend.h"
#include "engine/content/content.h"
#include "engine/input/input_script.h"
#include "engine/scene/scene_manager.h"
#include "test_world.h"

namespace engine {
namespace {

const std::vector<HeardSound>& Sounds() { return RecordingAudioBackend::current().sounds(); }

bool IsMusicOn() {
    return std::any_of(Sounds().begin(), Sounds().end(),
                       [](auto& sound) { return sound.clip->name() == "night_road"; });
}

TEST(MotionScene, EachClickReachesTheFrontmostTargetUnderThePointer) {
    TestWorld world;
    Screen::SetResolution(1280, 720, FullScreenMode::Windowed);
    SceneManager::LoadScene("engine/motion");
    world.RunFrames(2);
    EXPECT_TRUE(IsMusicOn());

    auto script = InputScript::Load(Content::folder() + "/scenes/engine/motion.input");
    // A clicked figure rings. The falling, walking and watching figures differ in pitch.
    std::vector<float> rung;
    for (int frame = 0; frame < 540; ++frame) {
        script.PlayNextFrame();
        world.RunFrames(1);
        for (auto& sound : Sounds()) {
            if (sound.clip->name() == "chime" && sound.time == 0.0f) rung.push_back(sound.pitch);
        }
    }
    EXPECT_EQ(rung, (std::vector{0.75f, 1.0f, 2.0f}));
    EXPECT_FALSE(IsMusicOn());
}

}  // namespace
}  // namespace engine
