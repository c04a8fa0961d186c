#include "battle_view/board/board_layout_tables.h"

#include <array>

#include "config/visual_config.h"
#include "core/core_utilities.h"

namespace game {

using engine::Vector2Int;
using engine::Vector3;

namespace {

constexpr int partyBackRow = -2;
constexpr int enemyFrontRow = 1;

/// A frame reaches over three columns and, from `firstRow` on, three rows.
Vector3 PlaceOnFrame(const Vector3& min, const Vector3& max, int firstRow, Vector2Int cell) {
    cell = CoreUtilities::ClampVector2Int(cell, {-1, -2}, {1, 4});
    const Vector3 step = (max - min) * 0.5f;
    return min + Vector3{step.x * static_cast<float>(cell.x + 1), 0.0f,
                         step.z * static_cast<float>(cell.y - firstRow)};
}

}  // namespace

Vector3 BoardLayoutTables::CellToPosition(Vector2Int cell) {
    return PlaceOnFrame(VisualConfig::get_PieceFrameMin(), VisualConfig::get_PieceFrameMax(),
                        partyBackRow, cell);
}

Vector3 BoardLayoutTables::BlockCentre(Vector2Int cell, Vector2Int size) {
    return (CellToPosition(cell) + CellToPosition(cell + size - Vector2Int::one)) * 0.5f;
}

Vector3 BoardLayoutTables::CellToNearFramePosition(Vector2Int cell) {
    return PlaceOnFrame(VisualConfig::get_NearMarkerFrameMin(),
                        VisualConfig::get_NearMarkerFrameMax(), partyBackRow, cell);
}

Vector3 BoardLayoutTables::CellToFarFramePosition(Vector2Int cell) {
    return PlaceOnFrame(VisualConfig::get_FarMarkerFrameMin(),
                        VisualConfig::get_FarMarkerFrameMax(), enemyFrontRow, cell);
}

float BoardLayoutTables::GetRowDepth(bool isNear) {
    return isNear ? CellToNearFramePosition({0, 0}).z - CellToNearFramePosition({0, -1}).z
                  : CellToFarFramePosition({0, 2}).z - CellToFarFramePosition({0, 1}).z;
}

Vector3 BoardLayoutTables::TablePosition(Vector2Int cell) {
    constexpr std::array rows{-550.0f, -300.0f, -90.0f};
    cell = CoreUtilities::ClampVector2Int(cell, {-1, partyBackRow}, {1, 0});
    return {230.0f * static_cast<float>(cell.x), rows[cell.y - partyBackRow], 0.0f};
}

}  // namespace game
