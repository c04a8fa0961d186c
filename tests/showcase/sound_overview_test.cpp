#include "showcase/sound_overview.h"

#include "audio/audio_manager.h"
#include "engine/app/screen.h"
#include "engine/audio/recording_audio_backend.h"
#include "engine/content/content.h"
#include "engine/input/input_script.h"
#include "engine/scene/scene_manager.h"
#include "game_world.h"

namespace game {
namespace {

/// Returns the names of the sounds that are playing, separated by spaces: "night_road coins".
std::string Heard() {
    std::string names;
    for (auto& sound : engine::RecordingAudioBackend::current().sounds()) {
        names += (names.empty() ? "" : " ") + sound.clip->name();
    }
    return names;
}

TEST(SoundOverview, PlaysTheSoundOfAClickedTile) {
    GameWorld world;
    engine::Screen::SetResolution(1280, 720, engine::FullScreenMode::Windowed);
    engine::SceneManager::LoadScene("sounds");
    auto script = engine::InputScript::Load(engine::Content::folder() + "/scenes/sounds.input");
    int frame = 0;
    const auto playTo = [&](int last) {
        for (; frame < last; ++frame) {
            script.PlayNextFrame();
            world.RunFrames(1);
        }
        return Heard();
    };
    EXPECT_EQ(playTo(50), "night_road");
    EXPECT_EQ(playTo(110), "night_road night_wind_up_light coins");
    EXPECT_EQ(playTo(150), "night_road night_wind_up_light fire");
    EXPECT_EQ(playTo(230), "drowned_wood night_road night_wind_up_light");
    EXPECT_EQ(playTo(330), "drowned_wood");
    EXPECT_GT(AudioManager::Instance()->MusicVolume, 0.6f);
}

}  // namespace
}  // namespace game
