#include "engine/platform/player.h"
#include "engine/scene/scene_manager.h"

namespace {

void LoadSystemScene() {
    engine::SceneManager::LoadScene("system", engine::LoadSceneMode::Additive);
}

}  // namespace

int main(int argc, char** argv) {
    return engine::RunPlayer(
        argc, argv, {.title = "One Small Light", .firstScene = "title", .start = LoadSystemScene});
}
