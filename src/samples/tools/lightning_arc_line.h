#pragma once

#include <vector>

#include "engine/graphics/line_renderer.h"
#include "engine/math/random.h"

namespace game {

/// Lightning between two points, as the line renderer beside it draws it: a line that is bent in
/// its middle, then both halves in theirs, and so on. The next one follows at once.
class LightningArcLine : public engine::Behaviour {
public:
    enum class CellMode { First = 0, Random = 1, Loop = 2, PingPong = 3 };

    /// Where it begins and ends: so far from these objects, or from the middle of the world.
    engine::Ref<engine::GameObject> fromObject;
    engine::Vector3 fromOffset;
    engine::Ref<engine::GameObject> toObject;
    engine::Vector3 toOffset;
    /// How often it is bent, from 0 to 8. It has 2 to this power parts; for other numbers none.
    int splitDepth = 6;
    /// Seconds that one stays.
    float arcLifetime = 0.05f;
    /// How far the first bend is, as a share of the whole length.
    float jaggedness = 0.15f;
    /// Shows one for each `Strike`, and else none.
    bool onDemandOnly = false;
    /// The line's texture has so many pictures, and each arc shows one of them.
    int sheetRows = 1;
    int sheetColumns = 1;
    CellMode cellMode = CellMode::PingPong;

    /// Shows a new one now.
    void Strike();
    /// After a change of `sheetRows` or `sheetColumns`.
    void RebuildTextureCells();

    /// Any direction at a right angle to this one.
    static engine::Vector3 AnyPerpendicular(const engine::Vector3& direction);

    static void Describe(engine::Type<LightningArcLine>& type);

private:
    void Start();
    void Update();
    /// The corners of an arc.
    std::vector<engine::Vector3> BuildArc(engine::Vector3 start, engine::Vector3 end);
    engine::Vector3 SidewaysPush(const engine::Vector3& start, const engine::Vector3& end,
                                 float offset);
    void PickTextureCell();
    int NextCell();

    float timeLeft_ = 0.0f;
    engine::RandomGenerator random_;
    engine::Ref<engine::LineRenderer> line_;
    std::vector<engine::Vector2> cellOffsets_;
    int cellIndex_ = 0;
    int cellStep_ = 1;
    /// The camera sees no depth: it bends on the screen alone.
    bool flatOnScreen_ = false;
};

}  // namespace game
