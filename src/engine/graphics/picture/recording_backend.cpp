#include "engine/graphics/picture/recording_backend.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Current {
    std::unique_ptr<GraphicsBackend> backend = std::make_unique<RecordingBackend>();
};

}  // namespace

GraphicsBackend& GraphicsBackend::current() { return *State<Current>().backend; }

void GraphicsBackend::Set(std::unique_ptr<GraphicsBackend> backend) {
    State<Current>().backend = std::move(backend);
}

RecordingBackend& RecordingBackend::current() {
    return dynamic_cast<RecordingBackend&>(GraphicsBackend::current());
}

void RecordingBackend::BeginScreen(int, int) {
    pictures_.clear();
    commands_.clear();
    overScreen_.clear();
    overTextures_.clear();
}

void RecordingBackend::Draw(const CameraPicture& picture) {
    Picture& kept = pictures_.emplace_back(Picture{picture, {}});
    for (const DrawList* list : picture.overlays) kept.lists.push_back(*list);
    kept.overlays.clear();
}

void RecordingBackend::DrawOver(const DrawList& list, const Ref<RenderTexture>& target) {
    if (target) {
        overTextures_.emplace_back(list, target);
    } else {
        overScreen_.push_back(list);
    }
}

void RecordingBackend::EndScreen(std::span<const DrawList* const> lists) {
    for (const DrawList* list : lists) overScreen_.push_back(*list);
}

}  // namespace engine
