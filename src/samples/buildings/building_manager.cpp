#include "samples/buildings/building_manager.h"

#include "engine/object/describe.h"
#include "engine/physics/contacts.h"
#include "samples/buildings/building_kit.h"

namespace game {

void BuildingEntry::Describe(engine::Type<BuildingEntry>& type) {
    type.Field("name", &BuildingEntry::name);
    type.Field("controller", &BuildingEntry::controller);
    type.Field("useMarkers", &BuildingEntry::useMarkers);
}

void BuildingManager::RegisterControllers() {
    for (auto& [name, controller, useMarkers] : buildings) {
        if (!controller) continue;
        name = controller->key;
        controller->manager = this;
        controller->useMarkers = overrideMarkers ? markerSetting : useMarkers;
        controller->SetEnabled(controllersEnabled);
    }
}

void BuildingManager::Describe(engine::Type<BuildingManager>& type) {
    type.Base<Behaviour>();
    type.Field("controllersEnabled", &BuildingManager::controllersEnabled);
    type.Field("overrideMarkers", &BuildingManager::overrideMarkers);
    type.Field("markerSetting", &BuildingManager::markerSetting);
    type.Field("buildings", &BuildingManager::buildings);
    type.Field("playerCollider", &BuildingManager::playerCollider);
    type.Field("interactKey", &BuildingManager::interactKey);
    type.Field("activeKey", &BuildingManager::activeKey);
    type.Field("currentFloor", &BuildingManager::currentFloor);
    type.Field("showAllFloors", &BuildingManager::showAllFloors);
    type.OnAwake(&BuildingManager::RegisterControllers);
    type.OnStart(&BuildingManager::Start);
}

void FloorEntry::Describe(engine::Type<FloorEntry>& type) {
    type.Field("name", &FloorEntry::name);
    type.Field("level", &FloorEntry::level);
    type.Field("lowerObject", &FloorEntry::lowerObject);
    type.Field("upperObject", &FloorEntry::upperObject);
    type.Field("marker", &FloorEntry::marker);
    type.Field("alwaysShowMarker", &FloorEntry::alwaysShowMarker);
}

void FloorSetController::Start() {
    currentFloor = static_cast<int>(floors.size());
    if (!manager->showAllFloors) return;
    for (const FloorEntry& floor : floors) Show(floor.lowerObject, true);
}

void FloorSetController::Update() {
    const bool isActive = manager->activeKey == key;
    const bool showsAll = manager->showAllFloors;
    const bool changesMarkers = std::exchange(usedMarkers_, useMarkers) || useMarkers;
    for (const FloorEntry& floor : floors) {
        if (isActive) {
            Show(floor.lowerObject, showsAll || floor.level <= currentFloor);
            Show(floor.upperObject, !showsAll && floor.level >= currentFloor);
        }
        // Update the markers while `useMarkers` is set, and once more after it was unset, to hide
        // them. Only the building with the player shows any.
        if (changesMarkers) {
            const bool isMarked = floor.level == currentFloor || floor.alwaysShowMarker;
            Show(floor.marker, useMarkers && isActive && isMarked);
        }
    }
}

void FloorSetController::Describe(engine::Type<FloorSetController>& type) {
    type.Base<Behaviour>();
    type.Field("key", &FloorSetController::key);
    type.Field("useMarkers", &FloorSetController::useMarkers);
    type.Field("manager", &FloorSetController::manager);
    type.Field("currentFloor", &FloorSetController::currentFloor);
    type.Field("floors", &FloorSetController::floors);
    type.OnStart(&FloorSetController::Start);
    type.OnUpdate(&FloorSetController::Update);
}

void FloorTrigger::Start() { HideRenderer(*this); }

void FloorTrigger::Enter(engine::Collider& other) {
    BuildingManager& manager = *controller->manager;
    manager.activeKey = controller->key;
    if (IsPlayer(other, manager.playerCollider)) {
        int& current = controller->currentFloor;
        current = relative ? floor : targetFloor;
        if (relative && direction == FloorDirection::Up) ++current;
        if (relative && direction == FloorDirection::Down) --current;
    }
    manager.currentFloor = controller->currentFloor;
}

void FloorTrigger::Describe(engine::Type<FloorTrigger>& type) {
    type.Base<Behaviour>();
    type.Field("controller", &FloorTrigger::controller);
    type.Field("floor", &FloorTrigger::floor);
    type.Field("relative", &FloorTrigger::relative);
    type.Field("direction", &FloorTrigger::direction);
    type.Field("targetFloor", &FloorTrigger::targetFloor);
    type.OnStart(&FloorTrigger::Start);
    type.On<engine::TriggerEnterCallback>(&FloorTrigger::Enter);
}

}  // namespace game
