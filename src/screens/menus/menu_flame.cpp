#include "screens/menus/menu_flame.h"

#include "engine/base/time.h"
#include "engine/object/transform.h"

namespace game {

void MenuFlame::Init(const engine::Ref<engine::Transform>& flame) {
    flame_ = flame;
    way_.SetTarget(flame->localPosition());
}

engine::Vector3 MenuFlame::PlaceOver(const engine::Transform& entry) const {
    return {entry.localPosition().x, flame_->localPosition().y, 0.0f};
}

void MenuFlame::MoveTo(const engine::Transform& entry) {
    constexpr float seconds = 0.15f;
    way_.Start(way_.Current(), PlaceOver(entry), seconds);
}

void MenuFlame::JumpTo(const engine::Transform& entry) { way_.SetTarget(PlaceOver(entry)); }

void MenuFlame::Update() {
    way_.Update(engine::Time::deltaTime());
    flame_->SetLocalPosition(way_.Current());
}

}  // namespace game
