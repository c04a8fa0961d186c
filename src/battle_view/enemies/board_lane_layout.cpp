#include "battle_view/enemies/board_lane_layout.h"

#include <algorithm>

#include "assets/asset_registry.h"
#include "battle/enemies/gauge_owner.h"
#include "battle_view/enemies/lane_marker.h"
#include "core/engine_utilities.h"

namespace game {

using engine::Vector2;
using engine::Vector3;

BoardLaneLayout::BoardLaneLayout() = default;
BoardLaneLayout::~BoardLaneLayout() = default;

bool BoardLaneLayout::Init(const engine::Ref<engine::Transform>& interface) {
    lanes_ = interface->Find("Lanes");
    parent_ = interface->Find("Markers");
    return lanes_ && parent_;
}

void BoardLaneLayout::SetVisible(bool isVisible) {
    if (parent_) parent_->gameObject()->SetActive(isVisible);
}

Vector3 BoardLaneLayout::LanePosition(Vector2 cell, bool isInGroup) {
    // The board gets narrower towards the back. What lies behind it shares the place of its last
    // row.
    const float row = std::min(cell.y, 2.0f);
    const float column = std::min(cell.x, 1.0f);
    return {column * (715.0f - 65.0f * row),
            isInGroup ? -860.0f + 190.0f * row : -745.0f + 195.0f * row, 0.0f};
}

Vector3 BoardLaneLayout::LaneMidpoint(const GaugeOwner& owner) {
    if (owner.IsLarge()) return centre;
    const Vector2 first = owner.GetLaneCell();
    const auto size = owner.GetSize();
    const Vector2 last =
        first + Vector2{static_cast<float>(size.x - 1), static_cast<float>(size.y - 1)};
    const bool isInGroup = owner.IsInGroup();
    return (LanePosition(first, isInGroup) + LanePosition(last, isInGroup)) * 0.5f;
}

std::unique_ptr<LaneMarker> BoardLaneLayout::MakeMarker(bool isLarge) const {
    return std::make_unique<LaneMarker>(
        AssetRegistry::GetOrInstantiate(parent_, isLarge ? "LargeLaneMarker" : "LaneMarker"));
}

void BoardLaneLayout::AddMarker(GaugeOwner& owner) {
    if (!parent_ || markers_.contains(owner.GetGuid())) return;
    Lane& lane = markers_[owner.GetGuid()];
    lane.isLarge = owner.IsLarge();
    auto& free = free_[lane.isLarge];
    if (free.empty()) {
        lane.marker = MakeMarker(lane.isLarge);
    } else {
        lane.marker = std::move(free.back());
        free.pop_back();
    }
    lane.marker->Open(owner);
    PutInPlace(lane, owner);
    SortMarkers();
}

void BoardLaneLayout::RefreshMarker(GaugeOwner& owner) {
    const auto entry = markers_.find(owner.GetGuid());
    if (entry == markers_.end()) return;
    entry->second.marker->Refresh(owner);
    PutInPlace(entry->second, owner);
}

void BoardLaneLayout::PutInPlace(const Lane& lane, const GaugeOwner& owner) const {
    lane.marker->Place().SetLocalPosition(
        lanes_->localPosition() + Vector3::Scale(lanes_->localScale(), LaneMidpoint(owner)));
}

void BoardLaneLayout::SortMarkers() {
    std::vector<engine::Transform*> places;
    for (auto& [id, lane] : markers_) places.push_back(&lane.marker->Place());
    // What hangs lower lies on top.
    std::ranges::stable_sort(places, std::greater(), [](engine::Transform* place) {
        return static_cast<int>(place->localPosition().y);
    });
    for (auto* place : places) place->SetAsLastSibling();
}

void BoardLaneLayout::CloseMarker(const GaugeOwner& owner) {
    if (auto* marker = GetMarker(owner)) marker->Close();
}

LaneMarker* BoardLaneLayout::GetMarker(const GaugeOwner& owner) const {
    const auto entry = markers_.find(owner.GetGuid());
    return entry == markers_.end() ? nullptr : entry->second.marker.get();
}

void BoardLaneLayout::Tick(float seconds) {
    for (auto entry = markers_.begin(); entry != markers_.end();) {
        Lane& lane = entry->second;
        if (lane.marker->IsClosed()) {
            free_[lane.isLarge].push_back(std::move(lane.marker));
            entry = markers_.erase(entry);
        } else {
            lane.marker->Update(seconds);
            ++entry;
        }
    }
}

}  // namespace game
