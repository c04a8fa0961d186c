#include "engine/object/hierarchy_search.h"

#include "engine/physics/collider.h"
#include "test_world.h"

namespace engine {
namespace {

TEST(HierarchySearch, FindsTheFirstActiveObjectWithTheName) {
    TestWorld world;
    auto root = GameObject::Create("Root");
    const auto add = [](const Ref<GameObject>& parent, const char* name) {
        auto child = GameObject::Create(name);
        child->transform()->SetParent(Ref<Transform>(parent->transform()));
        return child;
    };
    auto hidden = add(root, "Arm");
    hidden->SetActive(false);
    auto body = add(root, "Body");
    auto arm = add(body, "Arm");
    add(root, "Arm");
    arm->AddComponent<BoxCollider>();
    EXPECT_EQ(HierarchySearch::FindTransformByName(*root, "Arm").Get(), arm->transform());
    EXPECT_EQ(HierarchySearch::FindTransformByName(*root, "Root").Get(), root->transform());
    EXPECT_FALSE(HierarchySearch::FindTransformByName(*root, "arm"));
    EXPECT_TRUE(HierarchySearch::FindComponentByName<BoxCollider>(*root, "Arm"));
    EXPECT_FALSE(HierarchySearch::FindComponentByName<BoxCollider>(*root, "Body"));
    HierarchySearch::SetLayerInChildren(*root, 5);
    EXPECT_EQ(arm->layer, 5);
    EXPECT_EQ(hidden->layer, 0);
}

}  // namespace
}  // namespace engine
