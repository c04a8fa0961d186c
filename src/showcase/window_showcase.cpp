#include "showcase/window_showcase.h"

#include "audio/audio_manager.h"
#include "audio/sfx_request_queue.h"
#include "config/visual_config.h"
#include "data/data_tables.h"
#include "data/rows/items.h"
#include "data/rows/run_map.h"
#include "data/rows/story.h"
#include "engine/animation/animation.h"
#include "engine/app/application.h"
#include "engine/base/time.h"
#include "input/device_code.h"
#include "input/device_input.h"
#include "ui/glyph_text.h"
#include "ui/screen_fader.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::Ref;

namespace {

/// Hints name the keys also while the mouse is used; here its buttons are better.
std::string ShowMouseButtons(const std::string& text) {
    return ReplaceNames(text, [](std::string_view name) -> std::optional<std::string> {
        if (DeviceInput::get_LastDevice() != InputDevice::Mouse) return std::nullopt;
        if (name == "Confirm") return GlyphText::TagForCode(DeviceCode::MouseLeft);
        if (name == "Cancel") return GlyphText::TagForCode(DeviceCode::MouseRight);
        return std::nullopt;
    });
}

/// Each stage by each light.
std::vector<LocalizedText> StageTexts() {
    constexpr int firstLight = 400;
    std::vector<LocalizedText> texts;
    for (const ModeRow& stage : DataTables::GetAllModes()) {
        texts.emplace_back(stage.nameTextId, [light = firstLight + stage.playMode](auto& name) {
            return name + "\n" + DataTables::GetText(light);
        });
    }
    return texts;
}

std::vector<LocalizedText> GoodsTexts() {
    std::vector<LocalizedText> texts;
    const auto add = [&](const auto& goods) {
        // The empty hand has no name.
        if (goods.nameTextId != 0) texts.emplace_back(goods.nameTextId);
    };
    std::ranges::for_each(DataTables::GetAllWeapons(), add);
    std::ranges::for_each(DataTables::GetAllArmour(), add);
    return texts;
}

std::vector<LocalizedText> UpgradeTexts() {
    std::vector<LocalizedText> texts;
    for (int id = 630160; id <= 630310; id += 10) texts.emplace_back(id);
    return texts;
}

std::vector<LocalizedText> TopicTexts() {
    std::vector<LocalizedText> texts;
    for (const HelpTopicRow& topic : DataTables::GetAllHelpTopics()) {
        texts.emplace_back(topic.titleTextId);
    }
    return texts;
}

}  // namespace

void WindowShowcase::Describe(engine::Type<WindowShowcase>& type) {
    type.Base<Behaviour>();
    type.OnStart(&WindowShowcase::Start);
    type.OnUpdate(&WindowShowcase::Update);
}

void WindowShowcase::Start() {
    Localization::InitFromSystem();
    AudioManager::PlayMusicByKey("night_road", 0.5f, true);
    StartMenu();
    StartWindows();
    hints_ = TextLabel::Find(transform(), "Hints/Label", TextLabel::titleFont);
    hints_->SetText(LocalizedText(
        2040, [](auto& text) { return GlyphText::ReplaceTokens(ShowMouseButtons(text)); }));
}

void WindowShowcase::StartMenu() {
    constexpr int firstText = 5201;
    std::vector<Ref<UiRowWidget>> items;
    for (int item = 0; item < itemCount; ++item) {
        const std::string path = "Menu/Item" + std::to_string(item + 1);
        labels_[item] = TextLabel::Find(transform(), path, TextLabel::titleFont);
        labels_[item]->SetTextId(firstText + item);
        items.push_back(UiRowWidget::CreateAtPath(transform(), path));
    }
    marker_ = EngineUtilities::FindChild(transform(), "Menu/Marker");
    menu_.Init(std::move(items));
    menu_.cancelSound = nullptr;
    menu_.onSelect = [this] { ShowSelected(); };
    menu_.onConfirm = [this] { Choose(); };
    menu_.onCancel = [this] { AskToLeave(); };
    menu_.Select(0, false);
    markerWay_.SetTarget(menu_.Items()[0]->transform()->localPosition());
}

void WindowShowcase::StartWindows() {
    // Numbers are those of texts.
    const auto choice = [this](const char* path, int title, int columnCount, auto texts,
                               std::function<void(int)> onChoice) {
        return std::make_unique<ChoiceWindow>(transform(), path, title, columnCount, texts,
                                              std::move(onChoice));
    };
    windows_[SetOut] = choice("Stages", 5201, 4, StageTexts(), [this](int stage) {
        const int name = DataTables::GetAllModes()[stage].nameTextId;
        Ask(FilledText(5300, {{"stage", LocalizedText(name)}}), {.verb = 5201},
            [this] { Travel(); });
    });
    windows_[Party] = std::make_unique<NamesWindow>(transform(), "Names");
    windows_[Shops] =
        choice("Goods", 5500, 1, GoodsTexts(), [this](int) { notice_.ShowTextId(5543); });
    windows_[Upgrades] =
        choice("Upgrades", 5602, 4, UpgradeTexts(), [this](int) { notice_.ShowTextId(5620); });
    windows_[Help] = choice("Topics", 5700, 1, TopicTexts(), [this](int topic) {
        const HelpTopicRow& row = DataTables::GetAllHelpTopics()[topic];
        topic_.headerLabel->SetTextId(row.titleTextId);
        topic_.ShowTextId(row.bodyTextId);
    });
    windows_[Options] = std::make_unique<SettingsWindow>(transform(), "Settings");

    question_.Init(transform());
    notice_.Init(transform(), ChoiceDialog::Type::Notice);
    topic_.Init(transform(), ChoiceDialog::Type::Notice);
}

void WindowShowcase::Update() {
    UpdateInput();
    for (ChoiceDialog* dialog : {&question_, &notice_, &topic_}) dialog->Tick();
    if (question_.DecidedThisFrame() && question_.GetChosenValue() == ChoiceDialog::accept)
        onYes_();
    if (isTravelling_ && ScreenFader::IsFadeDone()) {
        isTravelling_ = false;
        ScreenFader::FadeIn(0.5f);
        ScreenFader::ShowMessage(5290, 2.0f);
    }
    markerWay_.Update(engine::Time::deltaTime());
    marker_->transform()->SetLocalPosition(markerWay_.Current());
    UpdateHints();
    SfxRequestQueue::Tick();
}

void WindowShowcase::UpdateInput() {
    // Whoever lies on top gets what the player does.
    bool isFree = !isTravelling_;
    for (ChoiceDialog* dialog : {&question_, &notice_, &topic_}) {
        if (isFree && dialog->IsVisible()) dialog->Update();
        isFree = isFree && !dialog->IsVisible();
    }
    for (auto& window : windows_) {
        if (!window) continue;
        window->Update(isFree);
        isFree = isFree && !window->IsVisible();
    }
    TendFlame(isFree);
    if (isFree) menu_.Update();
}

void WindowShowcase::TendFlame(bool burns) {
    auto flame =
        EngineUtilities::FindChildComponent<engine::Animation>(marker_->transform(), "Flame");
    if (flame->isPlaying() == burns) return;
    if (burns) {
        flame->Play();
    } else {
        flame->Rewind();
        flame->Sample();
        flame->Stop();
    }
}

void WindowShowcase::UpdateHints() {
    // Labels don't tell keyboard from mouse.
    if (std::exchange(device_, DeviceInput::get_LastDevice()) != device_) hints_->Refresh();
}

void WindowShowcase::ShowSelected() {
    if (std::exchange(shownItem_, menu_.Selected()) == menu_.Selected()) return;
    for (int item = 0; item < itemCount; ++item) {
        auto animation = menu_.Items()[item]->GetComponent<engine::Animation>();
        if (item == menu_.Selected()) {
            labels_[item]->SetColor(VisualConfig::get_MenuSelectedColor());
            animation->Play("selected");
        } else {
            labels_[item]->RestoreColor();
            animation->Rewind("selected");
            animation->Sample();
            animation->Stop("selected");
        }
    }
    marker_->SetActive(!menu_.HasNoSelection());
    if (menu_.HasNoSelection()) return;
    constexpr float markerSeconds = 0.12f;
    markerWay_.Start(markerWay_.Current(),
                     menu_.Items()[menu_.Selected()]->transform()->localPosition(), markerSeconds);
}

void WindowShowcase::Choose() {
    if (auto& window = windows_[menu_.Selected()]) {
        window->Open();
    } else {
        AskToLeave();
    }
}

void WindowShowcase::AskToLeave() {
    Ask(LocalizedText(900), {.verb = 1150, .first = ChoiceDialog::refuse},
        engine::Application::Quit);
}

void WindowShowcase::Ask(const LocalizedText& question, const ChoiceDialog::Answers& answers,
                         std::function<void()> onYes) {
    onYes_ = std::move(onYes);
    question_.Show(question, answers);
}

void WindowShowcase::Travel() {
    windows_[SetOut]->Close();
    isTravelling_ = true;
    ScreenFader::FadeOut(0.5f);
}

}  // namespace game
