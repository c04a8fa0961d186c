#include "map_view/map_scene_dressing.h"

#include "core/core_utilities.h"
#include "core/engine_utilities.h"
#include "progression/run_map/run_map.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Transform;

namespace {

void ShowOnly(const Ref<GameObject>& parent, const Ref<GameObject>& shown) {
    for (Transform* child : parent->transform()->GetChildren()) {
        EngineUtilities::SetActiveIfChanged(child->gameObject(), child->gameObject() == shown);
    }
}

/// Returns the child of `place` with this name. If that child is missing or empty, returns the
/// child `Ordinary`.
Ref<GameObject> FindVariant(const Ref<GameObject>& place, std::string_view name) {
    const auto variant = EngineUtilities::FindChild(place->transform(), name);
    const bool isEmpty = !variant || variant->transform()->childCount() == 0;
    return isEmpty ? EngineUtilities::FindChild(place->transform(), "Ordinary") : variant;
}

}  // namespace

bool MapSceneDressing::ShowForCell(const Ref<Transform>& scene, const MapCell& cell) {
    const auto place = EngineUtilities::FindChild(scene, "Place");
    if (!place) return false;
    const auto battlefield = EngineUtilities::FindChild(scene, "Battlefield");
    const auto props = EngineUtilities::FindChild(scene, "Props");
    const auto campfire = EngineUtilities::FindChild(scene, "Campfire");
    const auto fixedEvent = EngineUtilities::FindChild(scene, "FixedEvent");

    const bool isCampfire = campfire && cell.Type == CellType::Waypoint;
    const bool isFixedEvent = fixedEvent && cell.Type == CellType::FixedEvent;
    const bool isPlain = !isCampfire && !isFixedEvent;
    // Ambient light and fog come from the `Environment` that was enabled last. Activate the
    // battlefield first, so that a place can replace these two by its own.
    EngineUtilities::SetActiveIfChanged(battlefield, isPlain);
    EngineUtilities::SetActiveIfChanged(place, isPlain);
    EngineUtilities::SetActiveIfChanged(props, isPlain);
    EngineUtilities::SetActiveIfChanged(campfire, isCampfire);
    EngineUtilities::SetActiveIfChanged(fixedEvent, isFixedEvent);
    if (!isPlain) return true;

    const bool isBoss = cell.Type == CellType::Boss;
    const auto* variant = !isBoss                        ? "Ordinary"
                          : cell.Node.Map.BossPhase == 1 ? "SecondBoss"
                                                         : "Boss";
    ShowOnly(place, FindVariant(place, variant));
    if (props && props->transform()->childCount() > 0) {
        const int any = CoreUtilities::RandomIndex(props->transform()->childCount());
        ShowOnly(props, isBoss ? nullptr : props->transform()->GetChild(any)->gameObject());
    }
    return true;
}

}  // namespace game
