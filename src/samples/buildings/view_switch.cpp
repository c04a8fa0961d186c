#include "samples/buildings/view_switch.h"

#include "engine/object/describe.h"
#include "samples/buildings/storey_builder.h"

namespace game {

void ViewSwitch::Start() {
    if (!viewA->gameObject()->activeInHierarchy() || !viewB->gameObject()->activeInHierarchy()) {
        return;
    }
    Show(!startWithViewB);
    if (!startWithViewB || driveStoreyCulling) SetStoreyCulling(!startWithViewB);
}

void ViewSwitch::Update() {
    if (!engine::Input::GetKeyDown(switchKey)) return;
    const bool isFirst = !viewA->gameObject()->activeInHierarchy();
    Show(isFirst);
    if (driveStoreyCulling) SetStoreyCulling(isFirst);
}

void ViewSwitch::Show(bool isFirst) {
    viewA->gameObject()->SetActive(isFirst);
    viewB->gameObject()->SetActive(!isFirst);
}

void ViewSwitch::SetStoreyCulling(bool isOn) {
    const auto settings = TaggedSceneSettings::Find();
    settings->storeyCullingEnabled = isOn;
    if (settings->currentStoreyBuilder) settings->currentStoreyBuilder->dirty = true;
}

void ViewSwitch::Describe(engine::Type<ViewSwitch>& type) {
    type.Base<Behaviour>();
    type.Field("viewA", &ViewSwitch::viewA);
    type.Field("viewB", &ViewSwitch::viewB);
    type.Field("switchKey", &ViewSwitch::switchKey);
    type.Field("driveStoreyCulling", &ViewSwitch::driveStoreyCulling);
    type.Field("startWithViewB", &ViewSwitch::startWithViewB);
    type.OnStart(&ViewSwitch::Start);
    type.OnUpdate(&ViewSwitch::Update);
}

}  // namespace game
