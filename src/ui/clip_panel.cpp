#include "ui/clip_panel.h"

#include "engine/object/describe.h"

namespace game {

void ClipPanel::Describe(engine::Type<ClipPanel>& type) {
    type.Base<Behaviour>();
    type.Field("animation", &ClipPanel::animation);
    type.OnUpdate(&ClipPanel::Update);
}

void ClipPanel::Show(const engine::Vector3& scale) {
    isHiding_ = false;
    gameObject()->SetActive(true);
    transform()->SetLocalScale(scale);
    animation->Play("open");
}

void ClipPanel::PlayHide() {
    isHiding_ = true;
    animation->Play("close");
}

void ClipPanel::Update() {
    if (isHiding_ && !animation->IsPlaying("close")) gameObject()->SetActive(false);
}

}  // namespace game
