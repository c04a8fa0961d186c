#include "engine/content/content.h"

#include <filesystem>

#include "engine/animation/animator_states.h"
#include "engine/base/file.h"
#include "engine/content/keyed_assets.h"
#include "engine/object/asset.h"
#include "test_world.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

/// The names of the game's own files in a folder of its content, as scenes and prefabs are called.
std::vector<std::string> FilesIn(const std::string& folder) {
    std::vector<std::string> names;
    auto root = fs::path(File::ContentFolder()) / folder;
    if (!fs::exists(root)) return names;
    for (auto& entry : fs::recursive_directory_iterator(root)) {
        auto name = entry.path().lexically_relative(root);
        if (name.extension() == ".yaml") names.push_back(name.replace_extension().generic_string());
    }
    return names;
}

TEST(Content, EveryFileOfTheGameLoads) {
    TestWorld world;
    for (auto& name : FilesIn("scenes")) EXPECT_NO_THROW(Content::ReadScene(name));
    for (auto& name : FilesIn("prefabs")) EXPECT_NO_THROW(Resources::Load<GameObject>(name));
    for (auto& name : FilesIn("data")) EXPECT_NO_THROW(Resources::Load<ScriptableObject>(name));
    for (auto& name : FilesIn("clips")) EXPECT_NO_THROW(Resources::Load<AnimationClip>(name));
    for (auto& name : FilesIn("animators")) EXPECT_NO_THROW(Resources::Load<AnimatorStates>(name));
}

TEST(Content, APrefabWithAKeyIsNamedByIt) {
    TestWorld world;
    auto keys = ContentNode::Load(File::ContentFolder() + "/keys.yaml");
    if (!keys) GTEST_SKIP() << "the game has no keys";
    for (auto& label : keys->Map()) {
        for (auto& prefab : KeyedAssets::LoadAll<GameObject>(label.key()).result()) {
            EXPECT_EQ(KeyedAssets::Load<GameObject>(prefab->name()).result(), prefab)
                << prefab->name() << " lies in a file of another name";
        }
    }
}

}  // namespace
}  // namespace engine
