#include "stage/tutorial_topic_window.h"

#include "data/data_queries.h"
#include "data/rows/story.h"
#include "input/input_context_gate.h"
#include "progression/tutorial/tutorial_flow.h"
#include "ui/text_label.h"

namespace game {

void TutorialTopicWindow::Init(const engine::Ref<engine::Transform>& parent) {
    page_.sortingOrder = 111;
    page_.Init(parent, ChoiceDialog::Type::Notice);
    InputContextGate::Answers().isTopicOpen = [this] { return IsVisible(); };
}

void TutorialTopicWindow::Show(int topic) {
    const HelpTopicRow* row = DataQueries::FindHelpTopic(topic);
    if (!row) return;
    page_.headerLabel->SetTextId(row->titleTextId);
    page_.ShowTextId(row->bodyTextId);
}

void TutorialTopicWindow::ShowNext() {
    if (IsVisible()) return;
    if (const auto topic = TutorialFlow::TakeNextPage()) Show(*topic);
}

void TutorialTopicWindow::Update() {
    if (InputContextGate::IsContextActive(InputContext::Topic)) page_.Update();
    page_.Tick();
}

}  // namespace game
