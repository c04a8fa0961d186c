#pragma once

#include <memory>

#include "engine/object/behaviour.h"
#include "progression/state/consumable_gauge.h"

namespace game {

class MapCell;
class MapView;
class RunMap;

/// Leads the party over a run map. It goes where the player sends it, and its light gets less with
/// each step. At the end another map begins.
class RunMapShowcase : public engine::Behaviour {
public:
    RunMapShowcase();
    ~RunMapShowcase() override;

    /// The id of a `ModeRow`.
    int stage = 0;
    engine::Ref<MapView> view;

    static void Describe(engine::Type<RunMapShowcase>& type);

private:
    void Start();
    void Update();
    void Arrive();

    std::unique_ptr<RunMap> map_;
    ConsumableGauge gauge_;
    /// Where the party is going; null while it stands.
    MapCell* goal_ = nullptr;
};

}  // namespace game
