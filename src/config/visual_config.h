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

#define FIELD(type, name) \
    type name{};          \
    static const type& get_##name();
#include "config/visual_config.inc"

    /// The first place also for no charge, the last one for any number above its own.
    static const Vector3& GetBadgeOffset(int charges);
    /// The one of this name, or else the first; null while there are none.
    static Ref<ScriptableObject> FindUnitVariant(std::string_view name);

    static void Describe(engine::Type<VisualConfig>& type);
};

}  // namespace game
