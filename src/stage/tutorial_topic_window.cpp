#include "stage/tutorial_topic_window.h"

#include "data/data_queries.h"
#include "data/rows/story.h"
#include "engine/base/format.h"
#include "input/input_context_gate.h"
#include "progression/tutorial/tutorial_flow.h"
#include "ui/text_label.h"

namespace game {

void TutorialTopicWindow::Init(const engine::Ref<engine::Transform>& parent) {
    page_.sortingOrder = 111;
    page_.Init(parent);
    InputContextGate::Answers().isTopicOpen = [this] { return IsVisible(); };

    if (!EngineUtilities::FindChild(parent, "Signs")) return;
    signs_.Init(parent, "Signs");
    // As the map's card says it.
    int sign = 0;
    for (int name : {4400, 4402, 4410, 4408, 4412, 4406, 4404}) {
        signs_.FindLabel(engine::Format("Sign{0}/Name", ++sign), TextLabel::textFont, name);
    }
}

void TutorialTopicWindow::Show(int topic) {
    const HelpTopicRow* row = DataQueries::FindHelpTopic(topic);
    if (!row) return;
    page_.ShowTopic(*row);
    constexpr int map = 1;
    if (topic == map) signs_.OpenSilently();
}

void TutorialTopicWindow::ShowNext() {
    if (IsVisible()) return;
    if (const auto topic = TutorialFlow::TakeNextPage()) Show(*topic);
}

void TutorialTopicWindow::Update() {
    if (InputContextGate::IsContextActive(InputContext::Topic)) page_.Update();
    page_.Tick();
    if (page_.decided) signs_.CloseSilently();
    signs_.Update();
}

}  // namespace game
