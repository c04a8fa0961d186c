#include "battle_view/board/board_layout_tables.h"

#include <array>

#include "battle/board/board_grid.h"
#include "config/visual_config.h"

namespace game {

using engine::Vector2Int;
using engine::Vector3;

namespace {

constexpr auto partysHalf = BoardGrid::GetSideBounds(true);
constexpr auto enemiesHalf = BoardGrid::GetSideBounds(false);

/// Returns the position of `cell`, calculated from the positions of two other cells: `min` belongs
/// to the cell `half.min`, and `max` to `half.max`.
Vector3 PlaceOnFrame(const Vector3& min, const Vector3& max, const BoardGrid::Bounds& half,
                     Vector2Int cell) {
    cell = BoardGrid::Clamp(cell, BoardGrid::GetBoardBounds());
    const Vector3 step = (max - min) * 0.5f;
    return min + Vector3{step.x * static_cast<float>(cell.x - half.min.x), 0.0f,
                         step.z * static_cast<float>(cell.y - half.min.y)};
}

}  // namespace

Vector3 BoardLayoutTables::CellToPosition(Vector2Int cell) {
    return PlaceOnFrame(VisualConfig::get_PieceFrameMin(), VisualConfig::get_PieceFrameMax(),
                        partysHalf, cell);
}

Vector3 BoardLayoutTables::BlockCentre(Vector2Int cell, Vector2Int size) {
    return (CellToPosition(cell) + CellToPosition(cell + size - Vector2Int::one)) * 0.5f;
}

Vector3 BoardLayoutTables::CellToNearFramePosition(Vector2Int cell) {
    return PlaceOnFrame(VisualConfig::get_NearMarkerFrameMin(),
                        VisualConfig::get_NearMarkerFrameMax(), partysHalf, cell);
}

Vector3 BoardLayoutTables::CellToFarFramePosition(Vector2Int cell) {
    return PlaceOnFrame(VisualConfig::get_FarMarkerFrameMin(),
                        VisualConfig::get_FarMarkerFrameMax(), enemiesHalf, cell);
}

float BoardLayoutTables::GetRowDepth(bool isNear) {
    return isNear ? CellToNearFramePosition({0, 0}).z - CellToNearFramePosition({0, -1}).z
                  : CellToFarFramePosition({0, 2}).z - CellToFarFramePosition({0, 1}).z;
}

Vector3 BoardLayoutTables::TablePosition(Vector2Int cell) {
    constexpr std::array rows{-550.0f, -300.0f, -90.0f};
    cell = BoardGrid::Clamp(cell, partysHalf);
    return {230.0f * static_cast<float>(cell.x), rows[cell.y - partysHalf.min.y], 0.0f};
}

}  // namespace game
