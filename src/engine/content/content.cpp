#include "engine/content/content.h"

#include "engine/base/error.h"
#include "engine/base/file.h"
#include "engine/base/state.h"
#include "engine/content/reader.h"

namespace engine {

namespace {

struct ContentState {
    std::string folder = File::ContentFolder();
    std::map<std::string, std::shared_ptr<const ContentNode>, std::less<>> prefabs;
    std::shared_ptr<const ContentNode> look;
};

std::string SceneFile(std::string_view name) {
    return Format("{0}/scenes/{1}.yaml", Content::folder(), name);
}

}  // namespace

const std::string& Content::folder() { return State<ContentState>().folder; }

void Content::SetFolder(std::string folder) { State<ContentState>().folder = std::move(folder); }

bool Content::HasScene(std::string_view name) {
    return File::IsContentPath(name) && File::Exists(SceneFile(name));
}

std::vector<std::unique_ptr<GameObject>> Content::ReadScene(std::string_view name) {
    if (!HasScene(name)) throw ArgumentError(Format("There is no scene {0}", name));
    return ContentReader().ReadScene(*ContentNode::Load(SceneFile(name)));
}

const ContentNode* Content::FindPrefab(std::string_view name) {
    auto& prefabs = State<ContentState>().prefabs;
    auto found = prefabs.find(name);
    if (found != prefabs.end()) return found->second.get();
    if (!File::IsContentPath(name)) return nullptr;
    auto file = ContentNode::Load(Format("{0}/prefabs/{1}.yaml", folder(), name));
    if (!file) return nullptr;
    return prefabs.emplace(name, std::move(file)).first->second.get();
}

const std::string* Content::FindLook(std::string_view name) {
    auto& look = State<ContentState>().look;
    if (!look) {
        // Its own values can't refer to it.
        look = std::make_shared<ContentNode>();
        if (auto file = ContentNode::Load(folder() + "/look.yaml")) look = std::move(file);
    }
    const ContentNode* value = look->Find(name);
    return value ? &value->Text() : nullptr;
}

}  // namespace engine
