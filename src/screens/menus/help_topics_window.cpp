#include "screens/menus/help_topics_window.h"

#include "data/data_queries.h"
#include "data/rows/story.h"
#include "input/input_context_gate.h"
#include "ui/text_label.h"

namespace game {

bool HelpTopicsWindow::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Help")) return false;
    window_.FindLabel("Title", TextLabel::titleFont, 5700);
    topics_ = DataQueries::GetHelpTopics();
    auto rows = window_.FindRows("Row", labels_, [this](const std::string& path) {
        return window_.FindLabel(path + "/Label", TextLabel::textFont);
    });
    list_.UseArrows(window_.FindRow("Up"), window_.FindRow("Down"));
    if (!window_.HasAllParts()) return false;
    list_.Init(std::move(rows), static_cast<int>(topics_.size()));
    window_.UseCursor(list_);
    list_.onCancel = nullptr;
    list_.onScroll = [this] { FillRows(); };
    list_.onConfirm = [this] { page_.ShowTopic(*topics_[list_.AbsoluteSelected()]); };
    window_.Owns(page_);
    return page_.Init(parent);
}

void HelpTopicsWindow::Open() {
    if (window_.panel.IsOpeningOrOpen()) return;
    FillRows();
    window_.Open();
}

void HelpTopicsWindow::FillRows() {
    const int count = static_cast<int>(topics_.size());
    for (int i = 0; i < rowCount; ++i) {
        const int topic = list_.Offset() + i;
        list_.Items()[i]->SetActive(topic < count);
        if (topic < count) labels_[i]->SetTextId(topics_[topic]->titleTextId);
    }
}

void HelpTopicsWindow::Update() {
    const bool hasInput = InputContextGate::IsContextActive(InputContext::Windows);
    const bool isReading = page_.IsVisible();
    page_.Listen(hasInput);
    window_.Update(hasInput && !isReading);
}

}  // namespace game
