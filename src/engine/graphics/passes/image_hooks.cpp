#include "engine/graphics/passes/image_hooks.h"

#include "engine/graphics/camera.h"
#include "engine/graphics/passes/graphics.h"
#include "engine/object/life_cycle.h"

namespace engine {

namespace {

bool IsHook(const Component& component) {
    return component.isRunning() && component.type().Find<RenderImageCallback>();
}

}  // namespace

bool ImageHooks::Has(const Camera& camera) {
    const auto& components = camera.gameObject()->components();
    return std::any_of(components.begin(), components.end(),
                       [](auto& component) { return IsHook(*component); });
}

void ImageHooks::Run(const Camera& camera, Ref<RenderTexture>& image) {
    const auto& components = camera.gameObject()->components();
    std::vector<uint64_t> called;
    const auto isNext = [&](auto& component) {
        return IsHook(*component) && std::ranges::count(called, component->serial()) == 0;
    };
    while (true) {
        // The previous component may have added others: call their `Start` before their image
        // callback. Both can add or destroy components, so search the whole list again each time.
        LifeCycle::RunStarts();
        const auto next = std::ranges::find_if(components, isNext);
        if (next == components.end()) break;
        Component& hook = **next;
        called.push_back(hook.serial());
        const auto result = RenderTexture::GetTemporary(image->width(), image->height());
        bool isDone = false;
        Guarded(hook, "RenderImage", [&] {
            hook.type().Call<RenderImageCallback>(hook, image, result);
            isDone = true;
        });
        RenderTexture::ReleaseTemporary(isDone ? std::exchange(image, result) : result);
    }
}

}  // namespace engine
