#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/math/random.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {
class Transform;
}

namespace game {

class GaugeOwner;
class LaneMarker;

/// Puts the gauges of the enemies over their cells, and takes them there when they move.
class BoardLaneLayout {
public:
    BoardLaneLayout();
    ~BoardLaneLayout();

    /// Below the interface: `Markers` holds the gauges, and `Lanes`, beside it, brings the places
    /// below onto the screen. False when one is missing.
    bool Init(const engine::Ref<engine::Transform>& interface);
    void SetVisible(bool isVisible);

    // Places, in units of the lanes. The middle is that of all gauges that stand out; those of a
    // group hang lower, below the one that it shares.

    static constexpr engine::Vector3 centre{0.0f, -355.0f, 0.0f};
    /// Of a unit cell, or between two.
    static engine::Vector3 LanePosition(engine::Vector2 cell, bool isInGroup);
    /// Of the middle of all that an enemy covers.
    static engine::Vector3 LaneMidpoint(const GaugeOwner& owner);

    /// Who has one keeps it.
    void AddMarker(GaugeOwner& owner);
    /// Once a frame.
    void RefreshMarker(GaugeOwner& owner);
    void CloseMarker(const GaugeOwner& owner);
    /// Null for who has none.
    LaneMarker* GetMarker(const GaugeOwner& owner) const;

    /// Once a frame, with the battle's time.
    void Tick(float seconds);

private:
    /// A marker, and in which list it waits for the next one.
    struct Lane {
        std::unique_ptr<LaneMarker> marker;
        bool isLarge = false;
    };

    std::unique_ptr<LaneMarker> MakeMarker(bool isLarge) const;
    void PutInPlace(const Lane& lane, const GaugeOwner& owner) const;
    void SortMarkers();

    engine::Ref<engine::Transform> lanes_;
    engine::Ref<engine::Transform> parent_;
    engine::OrderedMap<engine::Guid, Lane> markers_;
    /// Ordinary ones and large ones.
    std::array<std::vector<std::unique_ptr<LaneMarker>>, 2> free_;
};

}  // namespace game
