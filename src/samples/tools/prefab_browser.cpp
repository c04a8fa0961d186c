#include "samples/tools/prefab_browser.h"

#include "engine/base/format.h"
#include "engine/object/describe.h"

namespace game {

using engine::GUI;

PrefabBrowserGui::PrefabBrowserGui() {
    captionStyle_.fontSize = 15;
    captionStyle_.textColor = {0.15f, 0.15f, 0.15f};
}

void PrefabBrowserGui::Change(int step) {
    ShowNext(step);
    if (!current) return;
    current->transform()->SetPosition(transform()->position());
    current->transform()->SetRotation(engine::Quaternion::identity);
    current->AddComponent<ChildRestarter>()->period = 1.5f;
}

void PrefabBrowserGui::OnGUI() {
    if (GUI::Button({10, 15, 105, 30}, "Previous")) Change(-1);
    if (GUI::Button({130, 15, 105, 30}, "Next")) Change(1);
    if (!current) return;
    GUI::Label({300, 15, 100, 20}, engine::Format("Effect: {0}", prefabs[index]->name()),
               captionStyle_);
}

void PrefabBrowserGui::Describe(engine::Type<PrefabBrowserGui>& type) {
    type.Base<GUIBehaviour>();
    type.Field("prefabs", &PrefabBrowserGui::prefabs);
    type.Field("index", &PrefabBrowserGui::index);
    type.OnStart(&PrefabBrowserGui::Start);
}

void ChildRestarter::Restart() {
    for (const auto& part : GetComponentsInChildren<engine::Transform>()) {
        part->gameObject()->SetActive(false);
        part->gameObject()->SetActive(true);
    }
}

void ChildRestarter::Describe(engine::Type<ChildRestarter>& type) {
    type.Base<Behaviour>();
    type.Field("period", &ChildRestarter::period);
    type.Method("Restart", &ChildRestarter::Restart);
    type.OnStart(&ChildRestarter::Start);
}

}  // namespace game
