#pragma once

#include "engine/object/behaviour.h"
#include "rendering/geometry/bezier_segment.h"

namespace game {

/// A curve through any number of nodes, in the space of its object. Content lists them:
///
///     BezierPath:
///       nodes:
///         - {position: [0, 0, 0], direction: [1, 0, 0]}
///         - {position: [3, 0, 2], direction: [3, 0, 3]}
///
/// Segment i leads from node i to the next one. Those of content are there once the path has been
/// active, or one of its nodes has come or gone.
///
/// Places are found by `t`, whose whole part says which segment and the rest where on it, or by the
/// distance from the start. One that lies outside raises an argument error.
class BezierPath : public engine::Behaviour {
public:
    /// Two nodes, and a bow between them.
    void ResetToDefault();

    const std::vector<std::shared_ptr<PathNode>>& nodes() const { return nodes_; }
    void AddNode(std::shared_ptr<PathNode> node);
    /// Between two others; any other place is an error.
    void InsertNode(int index, std::shared_ptr<PathNode> node);
    /// Its neighbours are joined. Of two nodes none can go: that is an error.
    void RemoveNode(const std::shared_ptr<PathNode>& node);

    const std::vector<std::shared_ptr<BezierSegment>>& GetSegments() const { return segments_; }
    int SegmentIndexAt(float t) const;
    engine::Vector3 PointAt(float t) const;
    engine::Vector3 TangentAt(float t) const;

    float Length() const { return length_; }
    engine::Vector3 PointAtDistance(float distance) const {
        return SampleAtDistance(distance).position;
    }
    engine::Vector3 TangentAtDistance(float distance) const {
        return SampleAtDistance(distance).tangent;
    }

    /// There are other nodes than before. `Length` doesn't know of them yet.
    engine::Event<> NodesChanged;
    /// The path has another shape.
    engine::Event<> LengthChanged;

    static void Describe(engine::Type<BezierPath>& type);

private:
    void RebuildSegments();
    /// Content gives nodes alone.
    void AddMissingSegments();
    /// The one that leads from this node to the next.
    void AddSegment(size_t index);
    void DropSegment(size_t index);
    void AnnounceNodes();
    void UpdateLength();
    ArcSample SampleAtDistance(float distance) const;

    std::vector<std::shared_ptr<PathNode>> nodes_;
    std::vector<std::shared_ptr<BezierSegment>> segments_;
    float length_ = 0.0f;
};

}  // namespace game
