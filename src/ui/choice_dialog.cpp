#include "ui/choice_dialog.h"

#include "app/asset_registry.h"
#include "core/audio_manager.h"
#include "core/sfx_request_queue.h"
#include "core/sound_bank.h"
#include "engine/base/log.h"
#include "engine/base/time.h"
#include "engine/canvas/canvas.h"
#include "input/input_actions.h"
#include "ui/text_label.h"
#include "ui/ui_row_widget.h"

namespace game {

using engine::GameObject;
using engine::Ref;

namespace {

/// What a type of dialog is made of. Numbers are those of texts.
struct Design {
    struct Button {
        const char* path;
        int value;
        int label;
    };

    const char* prefab;
    int title;
    std::vector<Button> buttons;
};

Design DesignOf(ChoiceDialog::Type type) {
    constexpr int kYes = 1, kNo = 2, kBack = 3, kQuestion = 4, kNotice = 5;
    switch (type) {
        case ChoiceDialog::Type::Notice:
            return {"Notice", kNotice, {{"Frame/Button", ChoiceDialog::accept, kBack}}};
        case ChoiceDialog::Type::Refusal:
            return {"Notice", kNotice, {{"Frame/Button", ChoiceDialog::refuse, kBack}}};
        case ChoiceDialog::Type::Message: return {"Message", kNotice, {}};
        default:
            return {"Question",
                    kQuestion,
                    {{"Frame/Accept", ChoiceDialog::accept, kYes},
                     {"Frame/Refuse", ChoiceDialog::refuse, kNo}}};
    }
}

}  // namespace

int ChoiceDialog::ButtonCursor::Step(int index, engine::Vector2Int way) const {
    if (!HasNoSelection()) return VerticalMenuCursor::Step(index, way);
    return way.x < 0 ? 0 : static_cast<int>(Items().size()) - 1;
}

bool ChoiceDialog::Init(const Ref<engine::Transform>& parent, Type type) {
    type_ = type;
    const Design design = DesignOf(type);
    const auto object = AssetRegistry::GetOrInstantiate(parent, design.prefab);
    if (!object) engine::Log::Error("There is no dialog '{0}'", design.prefab);
    if (!object || !window_.Init(object)) return false;
    window_.Root()->GetComponent<engine::Canvas>()->sortingOrder = sortingOrder;
    headerLabel = window_.FindLabel("Frame/Title", 1, design.title);
    messageLabel_ = window_.FindLabel("Frame/Text", 0);

    std::vector<Ref<UiRowWidget>> rows;
    for (const auto& [path, value, label] : design.buttons) {
        const std::string button = path;
        rows.push_back(window_.FindRow(button));
        values_.push_back(value);
        window_.FindChild(button + "/Highlight");
        window_.FindLabel(button + "/Label", 1, label);
    }
    if (!window_.HasAllParts()) return false;

    cursor_.Init(std::move(rows));
    cursor_.confirmSound = cursor_.cancelSound = nullptr;
    cursor_.onSelect = [this] { cursor_.ShowHighlight(); };
    cursor_.onConfirm = [this] { Decide(values_[cursor_.Selected()]); };
    cursor_.onCancel = [this] { Cancel(); };
    return true;
}

void ChoiceDialog::Grow(engine::Vector2 size) {
    const auto frame = window_.FindComponent<engine::RectTransform>("Frame");
    frame->SetSizeDelta(frame->sizeDelta() + size);
}

void ChoiceDialog::Show(const LocalizedText& message) {
    chosenValue_ = none;
    cursor_.Deselect();
    messageLabel_->SetText(message);
    window_.Open();
}

bool ChoiceDialog::Update() {
    // While it closes, the player has decided, and must not do so again.
    if (!window_.panel.IsOpeningOrOpen()) return false;
    // The second half of a double click isn't meant for a button that appears below the pointer.
    const int press = window_.panel.IsOpen() ? MenuCursor::Press : 0;
    if (cursor_.Update(MenuCursor::Keys | MenuCursor::Hover | MenuCursor::RightClick | press)) {
        return true;
    }
    if (!InputActions::IsConfirmPressed()) return false;
    Decide(none);
    return true;
}

void ChoiceDialog::Decide(int value) {
    chosenValue_ = value;
    decidedFrame_ = engine::Time::frameCount();
    Close();
    switch (value) {
        case accept: AudioManager::PlaySfx(SoundBank::get_DecideSfx()); break;
        case refuse: AudioManager::PlaySfx(SoundBank::get_BuzzerSfx()); break;
        default: SfxRequestQueue::set_Request3(true);
    }
}

void ChoiceDialog::Cancel() {
    Close();
    if (type_ == Type::Question) {
        AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
    } else {
        SfxRequestQueue::set_Request3(true);
    }
}

bool ChoiceDialog::DecidedThisFrame() const { return decidedFrame_ == engine::Time::frameCount(); }

bool ChoiceDialog::DecidedByPointer() const {
    return cursor_.rowPressed || cursor_.cancelledByPointer;
}

}  // namespace game
