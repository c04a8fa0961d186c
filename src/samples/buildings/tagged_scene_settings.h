#pragma once

#include "engine/graphics/assets/material.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"

namespace game {

class StoreyBuilder;

/// What the zones and storeys of a scene share: who the player is, which key he acts with, and on
/// which storey of which building he stands. One object carries it, with the tag `settingsTag`.
class TaggedSceneSettings : public engine::Behaviour {
public:
    /// Storeys above the player are hidden.
    bool storeyCullingEnabled = true;
    /// When none is set, that of the object with the tag `playerTag`.
    engine::Ref<engine::Collider> playerCollider;
    /// For the volumes of zones, the triggers of storeys and their caps.
    engine::Ref<engine::Material> zoneMaterial;
    engine::Ref<engine::Material> triggerMaterial;
    engine::Ref<engine::Material> storeyMaterial;

    /// Storey triggers say where the player is.
    bool insideBuilding = false;
    engine::Ref<StoreyBuilder> currentStoreyBuilder;
    float currentLevel = 0.0f;

    /// Shows volumes that are there to be entered only.
    bool showTriggerVolumes = false;
    /// Storeys below the player hide their details, too.
    bool hideDetailOffStorey = true;
    engine::KeyCode interactKey = engine::KeyCode::E;

    /// That of the scene; null when it has none.
    static engine::Ref<TaggedSceneSettings> Find();

    static void Describe(engine::Type<TaggedSceneSettings>& type);

private:
    void Start();
    void Update();

    float lastLevel_ = 0.0f;
};

}  // namespace game
