#include "battle_view/board/world_text_tag.h"

#include "core/engine_utilities.h"
#include "engine/object/game_object.h"

namespace game {

void WorldTextTag::Init(const engine::Ref<engine::Transform>& tag) {
    text = EngineUtilities::FindChild(tag, "Text");
    slab = EngineUtilities::FindChild(tag, "Slab");
}

void WorldTextTag::PlaceSlab(const engine::Vector3& place) {
    slab->transform()->SetLocalPosition(place);
}

void WorldTextTag::Hide(DamageKind kind) {
    if (kind == DamageKind::Hit) text->SetActive(false);
}

}  // namespace game
