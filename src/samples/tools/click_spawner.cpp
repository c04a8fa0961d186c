#include "samples/tools/click_spawner.h"

#include "engine/input/input.h"
#include "engine/object/describe.h"
#include "engine/physics/physics.h"

namespace game {

using engine::Input;
using engine::KeyCode;

int ClickSpawner::Step(bool forward) {
    const int count = static_cast<int>(prefabs.size());
    index = engine::Mathf::WrapIndex(index + (forward ? 1 : -1), count);
    return index;
}

void ClickSpawner::SpawnAtPointer() {
    if (!viewCamera || prefabs.empty()) return;
    const auto hit = engine::Physics::Raycast(viewCamera->ScreenPointToRay(Input::mousePosition()));
    if (hit) Instantiate(prefabs[index], hit->point, engine::Quaternion::identity);
}

void ClickSpawner::Start() {
    std::erase(prefabs, nullptr);
    Update();
}

void ClickSpawner::Update() {
    if (!prefabs.empty()) prefabName_ = prefabs[index]->name();
}

void ClickSpawner::Describe(engine::Type<ClickSpawner>& type) {
    type.Base<Behaviour>();
    type.Field("prefabs", &ClickSpawner::prefabs);
    type.Field("viewCamera", &ClickSpawner::viewCamera);
    type.OnStart(&ClickSpawner::Start);
    type.OnUpdate(&ClickSpawner::Update);
}

void ClickSpawnerPanel::Step(bool forward) {
    if (spawner) spawner->Step(forward);
}

void ClickSpawnerPanel::Update() {
    if (Input::GetKeyDown(KeyCode::H) && panelGroup) panelGroup->alpha = 1.0f - panelGroup->alpha;
    if (Input::GetKeyDown(KeyCode::D) || Input::GetKeyDown(KeyCode::RightArrow)) Step(true);
    if (Input::GetKeyDown(KeyCode::A) || Input::GetKeyDown(KeyCode::LeftArrow)) Step(false);
    if (!spawner) return;
    if (Input::GetMouseButtonDown(1)) spawner->SpawnAtPointer();
    if (nameLabel) nameLabel->SetText("Next: " + spawner->prefabName());
}

void ClickSpawnerPanel::Describe(engine::Type<ClickSpawnerPanel>& type) {
    type.Base<Behaviour>();
    type.Field("panelGroup", &ClickSpawnerPanel::panelGroup);
    type.Field("spawner", &ClickSpawnerPanel::spawner);
    type.Field("nameLabel", &ClickSpawnerPanel::nameLabel);
    type.Method("Next", &ClickSpawnerPanel::Next);
    type.Method("Previous", &ClickSpawnerPanel::Previous);
    type.OnUpdate(&ClickSpawnerPanel::Update);
}

}  // namespace game
