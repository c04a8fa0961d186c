#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/singleton.h"
#include "engine/math/color.h"
#include "engine/math/curve.h"

namespace engine {
class ScriptableObject;
class Texture2D;
}  // namespace engine

namespace game {

/// How the nodes of a run map stand in the world.
struct MapLayoutEntry {
    /// The first node.
    engine::Vector3 Origin;
    /// From one node to the next, and from one of its cells to the next.
    engine::Vector3 NodeStep{0.0f, 0.0f, -6.0f};
    engine::Vector3 LaneStep{5.0f, 0.0f, 0.0f};
    /// Whether chance moves them, at most by the three values that follow.
    bool HasJitter = false;
    engine::Vector3 LaneStepJitter{0.25f, 0.0f, 0.0f};
    engine::Vector3 NodeJitter{1.0f, 0.0f, 0.5f};
    engine::Vector3 CellJitter{0.5f, 0.0f, 0.5f};

    static void Describe(engine::Type<MapLayoutEntry>& type);
};

/// The colors, places and times of all screens, which content sets once for the whole game. Each
/// field of `visual_config.inc` has a getter: `VisualConfig::get_CursorColor()`.
class VisualConfig : public PersistentSingleton<VisualConfig> {
    using AnimationCurve = engine::AnimationCurve;
    using Color = engine::Color;
    using ScriptableObject = engine::ScriptableObject;
    using Texture2D = engine::Texture2D;
    using Vector3 = engine::Vector3;
    template <class T>
    using Ref = engine::Ref<T>;

public:
    VisualConfig();

    // The cells of the board: its columns, the rows of the party and those of the enemies, each
    // from the first one to the last one, and how far it is from there to there.
    static constexpr int FirstColumn = -1, LastColumn = 1;
    static constexpr int FirstPartyRow = -2, LastPartyRow = 0;
    static constexpr int FirstEnemyRow = 1, LastEnemyRow = 3;
    static constexpr int ColumnSpan = 2, PartyRowSpan = 2, EnemyRowSpan = 2;

#define FIELD(type, name) \
    type name{};          \
    static const type& get_##name();
#include "config/visual_config.inc"

// Of the four frames: their edges, their extent and half of it.
#define BOX(name)                                                                        \
    static float get_##name##MinX() { return get_##name##Min().x; }                      \
    static float get_##name##MaxX() { return get_##name##Max().x; }                      \
    static float get_##name##MinZ() { return get_##name##Min().z; }                      \
    static float get_##name##MaxZ() { return get_##name##Max().z; }                      \
    static float get_##name##Width() { return get_##name##MaxX() - get_##name##MinX(); } \
    static float get_##name##Depth() { return get_##name##MaxZ() - get_##name##MinZ(); } \
    static float get_##name##HalfWidth() { return get_##name##Width() * 0.5f; }          \
    static float get_##name##HalfDepth() { return get_##name##Depth() * 0.5f; }
    BOX(PieceFrame)
    BOX(NearMarkerFrame)
    BOX(FarMarkerFrame)
    BOX(UnitAnchorFrame)
#undef BOX
    static float get_UnitAnchorFrameMinY() { return get_UnitAnchorFrameMin().y; }
    static float get_UnitAnchorFrameMaxY() { return get_UnitAnchorFrameMax().y; }
    static float get_UnitAnchorFrameHeight() {
        return get_UnitAnchorFrameMaxY() - get_UnitAnchorFrameMinY();
    }
    static float get_UnitAnchorFrameHalfHeight() { return get_UnitAnchorFrameHeight() * 0.5f; }

    static const Vector3& GetMenuCursorOffset(int entry);
    /// The first place also for no charge, the last one for any number above its own.
    static const Vector3& GetBadgeOffset(int charges);
    /// The one of this name, or else the first; null while there are none.
    static Ref<ScriptableObject> FindUnitVariant(std::string_view name);

    static void Describe(engine::Type<VisualConfig>& type);
};

}  // namespace game
