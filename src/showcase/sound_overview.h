#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/object/behaviour.h"
#include "showcase/overview_tile.h"

namespace engine {
class Slider;
}

namespace game {

/// Shows a tile for each sound of the `SoundBank`, of `effectKeys` and of `musicKeys`. A click on
/// the tile plays the sound, and the tile is lit while the sound plays. Music and the two wind-up
/// sounds loop; a second click ends them.
class SoundOverview : public engine::Behaviour {
public:
    /// Prefab of the tiles. It has a child text `Name`.
    engine::Ref<engine::GameObject> tile;

    /// Parent of the tiles for the sounds of the `SoundBank`.
    engine::Ref<engine::Transform> bank;
    /// Parent of the tiles for `effectKeys`.
    engine::Ref<engine::Transform> effects;
    /// Parent of the tiles for `musicKeys`.
    engine::Ref<engine::Transform> music;
    /// Asset keys of further sound effects.
    std::vector<std::string> effectKeys;
    /// Asset keys of the music.
    std::vector<std::string> musicKeys;

    engine::Ref<engine::Slider> masterVolume;
    engine::Ref<engine::Slider> musicVolume;
    engine::Ref<engine::Slider> sfxVolume;

    static void Describe(engine::Type<SoundOverview>& type);

private:
    struct SoundTile {
        std::string clip;
        OverviewTile tile;
    };

    void Start();
    void AddBank();
    void AddTile(const engine::Ref<engine::Transform>& parent, int place, const std::string& clip,
                 std::function<void()> play);
    void FollowSliders();

    void Update();
    void OnDestroy();

    std::vector<SoundTile> tiles_;
};

}  // namespace game
