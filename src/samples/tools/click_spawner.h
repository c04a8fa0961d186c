#pragma once

#include <string>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/graphics/camera.h"
#include "engine/text/text.h"

namespace game {

/// Puts prefabs where the pointer meets the scene. They stay.
class ClickSpawner : public engine::Behaviour {
public:
    std::vector<engine::Ref<engine::GameObject>> prefabs;
    /// The pointer's ray begins here.
    engine::Ref<engine::Camera> viewCamera;
    /// The one that comes next.
    int index = 0;

    /// Its name, as of this frame's update.
    const std::string& prefabName() const { return prefabName_; }

    /// Goes to the next prefab, or back. Gives the new index.
    int Step(bool forward);
    /// Nothing when the pointer meets nothing.
    void SpawnAtPointer();

    static void Describe(engine::Type<ClickSpawner>& type);

private:
    void Start();
    void Update();

    std::string prefabName_;
};

/// What one chooses its prefabs with: D and A or the arrows go through them, the right mouse button
/// places one, H hides the panel.
class ClickSpawnerPanel : public engine::Behaviour {
public:
    engine::Ref<engine::CanvasGroup> panelGroup;
    engine::Ref<ClickSpawner> spawner;
    engine::Ref<engine::Text> nameLabel;

    void Step(bool forward);

    static void Describe(engine::Type<ClickSpawnerPanel>& type);

private:
    void Update();
    // For buttons.
    void Next() { Step(true); }
    void Previous() { Step(false); }
};

}  // namespace game
