#include "samples/buildings/storey_setup.h"

#include "engine/object/describe.h"
#include "samples/buildings/interaction_zone.h"

namespace game {

using engine::GameObject;
using engine::Ref;
using engine::Transform;

void StoreyFilling::Describe(engine::Type<StoreyFilling>& type) {
    type.Field("walls", &StoreyFilling::walls);
    type.Field("floor", &StoreyFilling::floor);
    type.Field("detail", &StoreyFilling::detail);
    type.Field("cap", &StoreyFilling::cap);
}

void StoreyTriggerPlace::Describe(engine::Type<StoreyTriggerPlace>& type) {
    type.Field("label", &StoreyTriggerPlace::label);
    type.Field("at", &StoreyTriggerPlace::at);
    type.Field("size", &StoreyTriggerPlace::size);
    type.Field("level", &StoreyTriggerPlace::level);
    type.Field("isExit", &StoreyTriggerPlace::isExit);
}

void StoreySetup::Awake() {
    auto& builder = *GetComponent<StoreyBuilder>();
    const auto put = [](const Ref<GameObject>& filling, const Ref<Transform>& part) {
        if (filling) filling->transform()->SetParent(part);
    };
    for (const auto& [walls, floor, detail, cap] : storeys) {
        builder.AddSection();
        const StoreySection& section = builder.sections.back();
        put(walls, section.mainPart->transform()->Find("Walls"));
        put(floor, section.mainPart->transform()->Find("Floor"));
        put(detail, section.detailPart->transform());
        put(cap, section.capPart->transform());
    }
    builder.ApplyCapMaterial();
    builder.MarkMainPartsStatic();

    for (const auto& [label, at, size, level, isExit] : triggers) {
        builder.level = level;
        builder.triggerSize = size;
        builder.AddTrigger();
        Transform& place = *builder.lastTrigger->transform();
        place.SetLocalPosition(place.localPosition() + at);
        const auto trigger = builder.lastTrigger->GetComponent<StoreyTrigger>();
        trigger->label = label;
        trigger->isExit = isExit;
    }
    builder.RefreshLists();
    builder.dirty = true;

    for (const auto& zone : FindObjectsOfType<InteractionZone>()) {
        zone->CreateVolume();
        zone->volume->transform()->SetLocalScale(engine::Vector3::one);
    }
}

void StoreySetup::Describe(engine::Type<StoreySetup>& type) {
    type.Base<Behaviour>();
    type.Needs<StoreyBuilder>();
    type.Field("storeys", &StoreySetup::storeys);
    type.Field("triggers", &StoreySetup::triggers);
    type.OnAwake(&StoreySetup::Awake);
}

}  // namespace game
