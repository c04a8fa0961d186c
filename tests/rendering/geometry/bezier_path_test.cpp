#include "rendering/geometry/bezier_path.h"

#include "engine/base/error.h"
#include "engine/math/random.h"
#include "test_world.h"

namespace game {
namespace {

using engine::ArgumentError;
using engine::Vector3;

std::shared_ptr<PathNode> Node(const Vector3& position, const Vector3& direction) {
    return std::make_shared<PathNode>(position, direction);
}

TEST(BezierSegment, ReturnsEvenlySpacedPointsByDistance) {
    const auto start = Node({0, 0, 0}, {1, 0, 0});
    const BezierSegment segment(start, Node({3, 0, 0}, {4, 0, 0}));
    EXPECT_NEAR(segment.Length(), 3.0f, 1e-5f);
    EXPECT_EQ(segment.PointAtDistance(0.0f), Vector3(0, 0, 0));
    EXPECT_EQ(segment.PointAtDistance(1.5f), Vector3(1.5f, 0, 0));
    EXPECT_EQ(segment.PointAtDistance(segment.Length()), Vector3(3, 0, 0));
    EXPECT_EQ(segment.TangentAtDistance(0.7f), Vector3::right);
    EXPECT_EQ(BezierSegment::RotationFromTangent(Vector3::right) * Vector3::forward,
              Vector3::right);

    // With a longer handle, `PointAt` advances faster at the start of the curve. `PointAtDistance`
    // isn't affected.
    start->SetDirection({2, 0, 0});
    EXPECT_GT(segment.PointAt(0.25f).x, 1.0f);
    EXPECT_NEAR(segment.PointAtDistance(0.75f).x, 0.75f, 1e-4f);

    start->SetDirection({0, 0, 0});
    EXPECT_EQ(segment.TangentAt(0.0f), Vector3::right)
        << "the handle is at the position of its node";

    EXPECT_EQ(segment.PointAt(1.0f), Vector3(3, 0, 0));
    EXPECT_THROW(segment.PointAt(1.0000001f), ArgumentError);
    EXPECT_THROW(segment.TangentAt(-0.1f), ArgumentError);
    EXPECT_THROW(segment.PointAtDistance(3.1f), ArgumentError);
    EXPECT_THROW(segment.PointAtDistance(NAN), ArgumentError);
}

TEST(BezierSegment, IgnoresChangesOfItsFormerStartNode) {
    const auto old = Node({0, 0, 0}, {1, 0, 0});
    const auto start = Node({1, 0, 0}, {2, 0, 0});
    BezierSegment segment(old, Node({3, 0, 0}, {4, 0, 0}));
    segment.SetStart(start);
    EXPECT_NEAR(segment.Length(), 2.0f, 1e-4f);
    int changes = 0;
    segment.Changed.AddListener([&] { ++changes; });
    old->SetPosition({9, 9, 9});
    EXPECT_EQ(changes, 0);
    start->SetPosition({2, 0, 0});
    EXPECT_EQ(changes, 1);
    EXPECT_NEAR(segment.Length(), 1.0f, 1e-4f);
}

class Path : public testing::Test {
protected:
    engine::TestWorld world;
    engine::Ref<BezierPath> path = world.Add<BezierPath>();
};

TEST_F(Path, ConnectsNodesAsTheyAreAddedAndRemoved) {
    path->ResetToDefault();
    EXPECT_NEAR(path->Length(), 7.53f, 0.01f);
    EXPECT_EQ(path->PointAt(0.5f), Vector3(7.5f, 0, -2.25f));
    EXPECT_THROW(path->RemoveNode(path->nodes()[0]), engine::Error);

    const auto first = path->nodes()[0];
    const auto last = path->nodes()[1];
    const auto middle = Node({7, 1, 0}, {8, 1, 0});
    EXPECT_THROW(path->InsertNode(0, middle), engine::Error);
    path->InsertNode(1, middle);
    path->AddNode(Node({12, 0, 0}, {13, 0, 0}));
    ASSERT_EQ(path->GetSegments().size(), 3u);
    EXPECT_EQ(path->PointAt(1.0f), middle->position());
    EXPECT_EQ(path->PointAt(2.0f), last->position());
    EXPECT_EQ(path->PointAt(3.0f), Vector3(12, 0, 0));
    EXPECT_THROW(path->PointAt(3.5f), ArgumentError);

    const auto dropped = path->GetSegments()[1];
    path->RemoveNode(middle);
    path->RemoveNode(path->nodes().back());
    ASSERT_EQ(path->GetSegments().size(), 1u);
    EXPECT_EQ(path->GetSegments()[0]->start(), first);
    EXPECT_EQ(path->GetSegments()[0]->end(), last);

    // A segment that was removed from the path keeps its length when its nodes move.
    const float length = dropped->Length();
    last->SetPosition({20, 0, 0});
    EXPECT_EQ(dropped->Length(), length);
    EXPECT_GT(path->Length(), 14.0f);

    // In a path that was never active, adding a node creates all segments.
    path->gameObject()->SetActive(false);
    const auto copy = engine::Object::Instantiate(path);
    copy->AddNode(Node({30, 0, 0}, {31, 0, 0}));
    EXPECT_EQ(copy->GetSegments().size(), 2u);
    EXPECT_EQ(copy->PointAt(1.0f), Vector3(20, 0, 0));
}

TEST_F(Path, ReportsAChangeIfANodeMovesButNotIfItStays) {
    path->ResetToDefault();
    int changes = 0;
    path->LengthChanged.AddListener([&] { ++changes; });
    const auto node = path->nodes()[0];
    node->SetPosition(node->position());
    EXPECT_EQ(changes, 0);
    node->SetPosition({4, 0, 0});
    EXPECT_EQ(changes, 1);

    const auto copy = engine::Object::Instantiate(path);
    copy->nodes()[0]->SetPosition({0, 0, 0});
    EXPECT_EQ(changes, 1);
    EXPECT_GT(copy->Length(), path->Length());
}

TEST_F(Path, ReachesItsLastNodeDespiteRoundingErrors) {
    engine::Random::InitState(5);
    const auto anywhere = [] {
        const auto number = [] { return engine::Random::Range(-10.0f, 10.0f); };
        return Vector3(number(), number(), number());
    };
    for (int i = 0; i < 100; ++i) {
        path->AddNode(Node(anywhere(), anywhere()));
        if (i == 0) continue;
        const Vector3 end = path->PointAtDistance(path->Length());
        EXPECT_LT(Vector3::Distance(end, path->nodes().back()->position()), 0.01f) << i;
        EXPECT_NEAR(path->TangentAtDistance(path->Length()).magnitude(), 1.0f, 1e-4f) << i;
    }
    EXPECT_THROW(path->PointAtDistance(path->Length() + 1.0f), ArgumentError);
}

}  // namespace
}  // namespace game
