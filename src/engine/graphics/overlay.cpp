#include "engine/graphics/overlay.h"

#include "engine/base/state.h"

namespace engine {

namespace {

struct Overlays {
    std::vector<Overlay*> shown;
};

}  // namespace

void Overlay::Show(Overlay& overlay) { State<Overlays>().shown.push_back(&overlay); }

void Overlay::Hide(Overlay& overlay) { std::erase(State<Overlays>().shown, &overlay); }

std::vector<const DrawList*> Overlay::DrawAll(const Ref<Camera>& camera) {
    std::vector<Overlay*> overlays;
    for (Overlay* overlay : State<Overlays>().shown) {
        if (overlay->overlayCamera() == camera) overlays.push_back(overlay);
    }
    std::stable_sort(overlays.begin(), overlays.end(),
                     [](Overlay* a, Overlay* b) { return a->overlayOrder() < b->overlayOrder(); });
    std::vector<const DrawList*> lists;
    for (Overlay* overlay : overlays) lists.push_back(&overlay->Draw());
    return lists;
}

}  // namespace engine
