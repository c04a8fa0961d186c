#include "samples/buildings/view_switch.h"

#include "engine/object/describe.h"
#include "samples/buildings/storey_builder.h"

namespace game {

void ViewSwitch::Start() {
    if (!closeView->gameObject()->activeInHierarchy() ||
        !wideView->gameObject()->activeInHierarchy()) {
        return;
    }
    Show(!startWide);
    if (!startWide || driveStoreyCulling) SetStoreyCulling(!startWide);
}

void ViewSwitch::Update() {
    if (!engine::Input::GetKeyDown(switchKey)) return;
    const bool isClose = !closeView->gameObject()->activeInHierarchy();
    Show(isClose);
    if (driveStoreyCulling) SetStoreyCulling(isClose);
}

void ViewSwitch::Show(bool isClose) {
    closeView->gameObject()->SetActive(isClose);
    wideView->gameObject()->SetActive(!isClose);
}

void ViewSwitch::SetStoreyCulling(bool isOn) {
    const auto settings = TaggedSceneSettings::Find();
    settings->storeyCullingEnabled = isOn;
    if (settings->currentStoreyBuilder) settings->currentStoreyBuilder->dirty = true;
}

void ViewSwitch::Describe(engine::Type<ViewSwitch>& type) {
    type.Base<Behaviour>();
    type.Field("closeView", &ViewSwitch::closeView);
    type.Field("wideView", &ViewSwitch::wideView);
    type.Field("switchKey", &ViewSwitch::switchKey);
    type.Field("driveStoreyCulling", &ViewSwitch::driveStoreyCulling);
    type.Field("startWide", &ViewSwitch::startWide);
    type.OnStart(&ViewSwitch::Start);
    type.OnUpdate(&ViewSwitch::Update);
}

}  // namespace game
