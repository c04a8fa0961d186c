#pragma once

#include <string>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/graphics/assets/sprite.h"
#include "engine/object/asset.h"
#include "engine/object/game_object.h"

namespace game {

/// One gun with its projectile, effects and sound.
struct DemoAssetRecord {
    engine::Ref<engine::GameObject> gun;
    std::string name = "Gun";
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::GameObject> shot;
    std::string shotLabel = "Shots";
    engine::Ref<engine::GameObject> flash;
    std::string flashLabel = "Flashes";
    engine::Ref<engine::GameObject> impact;
    std::string impactLabel = "Impacts";
    engine::Ref<engine::AudioClip> sound;
    std::string soundLabel = "Sounds";
    std::vector<std::string> keywords;
    std::vector<engine::Ref<engine::GameObject>> targets;
    std::vector<engine::Ref<engine::GameObject>> scenery;
    std::vector<std::string> notes;
    std::vector<engine::Ref<engine::GameObject>> variants;
    engine::Ref<engine::Sprite> picture;

    static void Describe(engine::Type<DemoAssetRecord>& type);
};

/// A list of guns and their effects, for people who build scenes and look for a gun. The scenes
/// themselves don't use the list.
class DemoAssetLists : public engine::ScriptableObject {
public:
    std::vector<DemoAssetRecord> records;
    std::vector<engine::Ref<engine::GameObject>> guns;
    std::vector<engine::Ref<engine::GameObject>> shots;
    std::string shotsLabel = "Shots";
    std::vector<engine::Ref<engine::GameObject>> flashes;
    std::string flashesLabel = "Flashes";
    std::vector<engine::Ref<engine::GameObject>> impacts;
    std::string impactsLabel = "Impacts";
    std::vector<engine::Ref<engine::GameObject>> targets;
    std::string targetsLabel = "Targets";
    std::vector<engine::Ref<engine::GameObject>> scenery;
    engine::Ref<engine::Sprite> picture;
    std::string sceneryLabel = "Scenery";

    static void Describe(engine::Type<DemoAssetLists>& type);
};

}  // namespace game
