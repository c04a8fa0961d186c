#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/math/guid.h"
#include "engine/math/vector.h"
#include "engine/object/ref.h"

namespace engine {
class Camera;
class RectTransform;
class Transform;
}  // namespace engine

namespace game {

class GaugeOwner;
class LaneMarker;

/// Puts the gauges of the enemies over their cells, and takes them there when they move.
class BoardLaneLayout {
public:
    BoardLaneLayout();
    ~BoardLaneLayout();

    /// False when the interface lacks its child `Markers`, which is to hold the gauges.
    bool Init(const engine::Ref<engine::Transform>& interface);
    void SetVisible(bool isVisible);
    /// Brings the lanes over the heads of the enemies, as this camera shows them.
    void FitTo(const engine::Camera& camera);

    // Places, in units of the lanes. The middle is that of all gauges that stand out; those of a
    // group hang lower, below the one that it shares.

    static constexpr engine::Vector3 centre{0.0f, -355.0f, 0.0f};
    /// Of a unit cell, or between two.
    static engine::Vector3 LanePosition(engine::Vector2 cell, bool isInGroup);
    /// Of the middle of all that an enemy covers.
    static engine::Vector3 LaneMidpoint(const GaugeOwner& owner);

    /// An owner that has a marker keeps it.
    void AddMarker(GaugeOwner& owner);
    /// Once a frame.
    void RefreshMarker(GaugeOwner& owner);
    void CloseMarker(const GaugeOwner& owner);
    /// Null for an owner without a marker.
    LaneMarker* GetMarker(const GaugeOwner& owner) const;

    /// Once a frame, with the battle's time.
    void Tick(float seconds);

private:
    enum Kind { Plain, Grouped, Large };
    static constexpr int kindCount = 3;

    struct Lane {
        std::unique_ptr<LaneMarker> marker;
        Kind kind = Plain;
    };

    void PutInPlace(const Lane& lane, const GaugeOwner& owner) const;
    void SortMarkers();

    engine::Ref<engine::RectTransform> parent_;
    /// From the lanes to the parent, and by how much figures rise there.
    engine::Vector3 scale_ = engine::Vector3::one;
    engine::Vector3 offset_;
    float rise_ = 0.0f;
    engine::OrderedMap<engine::Guid, Lane> markers_;
    /// Those that wait for the next enemy, by their kind.
    std::array<std::vector<std::unique_ptr<LaneMarker>>, kindCount> free_;
};

}  // namespace game
