#include "showcase/sample_windows.h"

#include "assets/asset_registry.h"
#include "audio/audio_manager.h"
#include "audio/sfx_request_queue.h"
#include "core/core_utilities.h"
#include "data/data_tables.h"
#include "engine/canvas/scroll_rect.h"
#include "engine/canvas/slider.h"
#include "input/input_actions.h"
#include "ui/text_entry_field.h"
#include "ui/text_label.h"
#include "ui/ui_handles.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::RectTransform;
using engine::Ref;
using engine::Slider;
using engine::Transform;
using engine::Vector2;

SampleWindow::SampleWindow(const Ref<Transform>& parent, std::string_view path, int titleId) {
    window_.Init(parent, path);
    window_.FindLabel("Title", TextLabel::titleFont, titleId);
}

void SampleWindow::Update(bool hasInput) {
    window_.Update(hasInput && window_.IsOpen() && !FollowInput());
}

ChoiceWindow::ChoiceWindow(const Ref<Transform>& parent, std::string_view path, int titleId,
                           int columnCount, const std::vector<LocalizedText>& texts,
                           std::function<void(int)> onChoice)
    : SampleWindow(parent, path, titleId),
      list_(window_.FindComponent<engine::ScrollRect>("List")) {
    const auto sample = window_.FindComponent<RectTransform>("List/View/Rows/Row");
    const Vector2 size = sample->sizeDelta();
    // Between two rows there is as much room as between two columns.
    const float step = size.y - size.x;
    std::vector<Ref<UiRowWidget>> rows;
    for (const LocalizedText& text : texts) {
        const int index = static_cast<int>(rows.size());
        const auto share = [&](int column) { return static_cast<float>(column) / columnCount; };
        auto cell = engine::Object::Instantiate(sample, sample->parent());
        cell->SetAnchorMin({share(index % columnCount), 1.0f});
        cell->SetAnchorMax({share(index % columnCount + 1), 1.0f});
        cell->SetAnchoredPosition({0.0f, -step * (index / columnCount + 0.5f)});
        TextLabel::Find(cell, "Label", TextLabel::textFont)->SetText(text);
        rows.push_back(cell->gameObject()->AddComponent<UiRowWidget>());
    }
    sample->gameObject()->SetActive(false);
    const int rowCount = static_cast<int>(rows.size()) / columnCount;
    list_->content->SetSizeDelta({list_->content->sizeDelta().x, step * rowCount});

    cursor_.Init(std::move(rows), columnCount, rowCount);
    window_.UseCursor(cursor_);
    cursor_.onSelect = [this] {
        cursor_.ShowHighlight();
        Reveal();
    };
    cursor_.onConfirm = [this, onChoice] {
        if (cursor_.HasNoSelection()) {
            cursor_.Select(std::max(cursor_.Last(), 0), false);
        } else {
            onChoice(cursor_.Selected());
        }
    };
}

void ChoiceWindow::Reveal() {
    // What the pointer has chosen must not move away from it.
    if (cursor_.HasNoSelection() || cursor_.selectedByPointer) return;
    const auto& row = cursor_.Items()[cursor_.Selected()];
    list_->Reveal(static_cast<RectTransform&>(*row->transform()));
}

NamesWindow::NamesWindow(const Ref<Transform>& parent, std::string_view path)
    : SampleWindow(parent, path, 5202) {
    constexpr int roles[] = {4910, 4911, 4912, 4913};
    std::vector<Ref<UiRowWidget>> rows;
    for (const int role : roles) {
        const std::string row = "Row" + std::to_string(rows.size() + 1);
        window_.FindLabel(row + "/Label", TextLabel::textFont, role);
        rows.push_back(window_.FindRow(row));
        fields_.push_back(TextEntryField::Create(rows.back()->transform(), "Name"));
    }
    cursor_.Init(std::move(rows));
    window_.UseCursor(cursor_);
    cursor_.onConfirm = [this] { fields_[cursor_.Selected()]->Activate(); };
}

bool NamesWindow::FollowInput() {
    const auto typed = std::ranges::find_if(fields_, [](auto& field) { return field->Focused(); });
    if (typed == fields_.end()) return false;
    if (InputActions::IsPadConfirmPressed() || InputActions::IsPadCancelPressed()) {
        (*typed)->ClearSelection();
    }
    return true;
}

SettingsWindow::SettingsWindow(const Ref<Transform>& parent, std::string_view path)
    : SampleWindow(parent, path, 500) {
    constexpr int volumes[] = {520, 521, 522};
    std::vector<Ref<UiRowWidget>> rows{window_.FindRow("Language")};
    window_.FindLabel("Language/Label", TextLabel::textFont, 510);
    window_.FindLabel("Language/Value", TextLabel::nameFont)->SetText(LocalizedText(300, [](auto&) {
        return DataTables::GetText(299 + static_cast<int>(Localization::Current()));
    }));
    UiHandleA.Find(window_.FindChild("Language/Previous"), [this](auto&) { StepLanguage(-1); });
    UiHandleA.Find(window_.FindChild("Language/Next"), [this](auto&) { StepLanguage(1); });

    for (const int volume : volumes) {
        const std::string row = "Row" + std::to_string(rows.size());
        rows.push_back(window_.FindRow(row));
        window_.FindLabel(row + "/Label", TextLabel::textFont, volume);
        auto slider = window_.FindComponent<Slider>(row + "/Slider");
        auto value = window_.FindLabel(row + "/Value", TextLabel::textFont);
        const auto show = [value](float number) {
            value->SetText(LiteralText(static_cast<int>(number)));
        };
        show(slider->value());
        slider->onValueChanged.AddListener([this, show](float number) {
            show(number);
            SetVolumes();
            SfxRequestQueue::set_SlotSelectRequest(true);
        });
        sliders_.push_back(slider);
    }
    SetVolumes();
    cursor_.Init(std::move(rows));
    window_.UseCursor(cursor_);
    cursor_.confirmSound = nullptr;
}

bool SettingsWindow::FollowInput() {
    const bool back = InputActions::IsMenuLeftRepeat();
    const bool forth = InputActions::IsMenuRightRepeat();
    const int row = cursor_.Selected();
    if ((!back && !forth) || row == MenuCursor::none) return false;
    if (row == 0) {
        StepLanguage(forth ? 1 : -1);
    } else {
        auto& slider = sliders_[row - 1];
        slider->SetValue(slider->value() + (forth ? 1.0f : -1.0f));
    }
    return true;
}

void SettingsWindow::SetVolumes() {
    const auto volume = [this](int row) {
        return sliders_[row]->value() / sliders_[row]->maxValue();
    };
    AudioManager::SetVolumes(volume(0), volume(1), volume(2));
}

void SettingsWindow::StepLanguage(int way) {
    constexpr int first = static_cast<int>(GameLanguage::Japanese);
    constexpr int last = static_cast<int>(GameLanguage::Portuguese);
    const int language = static_cast<int>(Localization::Current());
    Localization::SetCurrent(
        static_cast<GameLanguage>(CoreUtilities::StepWrap(language, way < 0, first, last + 1)));
    AssetRegistry::LoadLanguageAssets(Localization::Current());
    SfxRequestQueue::set_RepeatRequest(true);
}

}  // namespace game
