#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "engine/content/content.h"
#include "engine/content/types.h"

namespace game {
namespace {

namespace fs = std::filesystem;

void AddKeys(const engine::ContentNode& node, std::set<std::string>& keys) {
    if (!node.IsMap() && !node.IsList()) return;
    for (const auto& part : node.IsMap() ? node.Map() : node.List()) {
        keys.insert(part.key());
        AddKeys(part, keys);
    }
}

TEST(EffectComponents, StandInAScene) {
    std::set<std::string> used;
    for (const char* folder : {"scenes", "prefabs"}) {
        for (auto& file :
             fs::recursive_directory_iterator(engine::Content::folder() + "/" + folder)) {
            if (file.path().extension() != ".yaml") continue;
            AddKeys(*engine::ContentNode::Load(file.path()), used);
        }
    }
    // A room joins the list when its scenes are complete.
    for (const char* room : {"effects/spawners/"}) {
        const auto components = engine::Types::ComponentsOf(room);
        EXPECT_FALSE(components.empty()) << room;
        for (const auto name : components) {
            EXPECT_TRUE(used.contains(std::string(name))) << name << " is in no scene or prefab";
        }
    }
}

}  // namespace
}  // namespace game
