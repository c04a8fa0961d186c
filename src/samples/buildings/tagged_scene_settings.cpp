#include "samples/buildings/tagged_scene_settings.h"

#include "engine/object/describe.h"
#include "samples/buildings/building_kit.h"
#include "samples/buildings/storey_builder.h"

namespace game {

engine::Ref<TaggedSceneSettings> TaggedSceneSettings::Find() {
    const auto object = engine::GameObject::FindWithTag(settingsTag);
    return object ? object->GetComponent<TaggedSceneSettings>() : nullptr;
}

void TaggedSceneSettings::Start() {
    if (!playerCollider) {
        const auto player = engine::GameObject::FindWithTag(playerTag);
        if (player) playerCollider = player->GetComponent<engine::Collider>();
    }
    lastLevel_ = currentLevel;
}

void TaggedSceneSettings::Update() {
    if (!insideBuilding || currentLevel == lastLevel_) return;
    if (currentStoreyBuilder) currentStoreyBuilder->dirty = true;
    lastLevel_ = currentLevel;
}

void TaggedSceneSettings::Describe(engine::Type<TaggedSceneSettings>& type) {
    type.Base<Behaviour>();
    type.Field("storeyCullingEnabled", &TaggedSceneSettings::storeyCullingEnabled);
    type.Field("playerCollider", &TaggedSceneSettings::playerCollider);
    type.Field("zoneMaterial", &TaggedSceneSettings::zoneMaterial);
    type.Field("triggerMaterial", &TaggedSceneSettings::triggerMaterial);
    type.Field("storeyMaterial", &TaggedSceneSettings::storeyMaterial);
    type.Field("insideBuilding", &TaggedSceneSettings::insideBuilding);
    type.Field("currentStoreyBuilder", &TaggedSceneSettings::currentStoreyBuilder);
    type.Field("currentLevel", &TaggedSceneSettings::currentLevel);
    type.Field("showTriggerVolumes", &TaggedSceneSettings::showTriggerVolumes);
    type.Field("hideDetailOffStorey", &TaggedSceneSettings::hideDetailOffStorey);
    type.Field("interactKey", &TaggedSceneSettings::interactKey);
    type.OnStart(&TaggedSceneSettings::Start);
    type.OnUpdate(&TaggedSceneSettings::Update);
}

}  // namespace game
