#include "ui/text_label.h"

#include "assets/asset_registry.h"
#include "core/core_utilities.h"
#include "core/engine_utilities.h"
#include "engine/base/state.h"
#include "engine/input/keyboard.h"
#include "input/device_input.h"

namespace game {

using engine::Ref;

namespace {

struct Options {
    int revision = 0;
};

/// Returns the kind of gamepad whose buttons are shown in hints, or nothing while hints show keys
/// and mouse buttons.
std::optional<PadKind> FindPadInUse() {
    if (DeviceInput::get_LastDevice() != InputDevice::Gamepad) return std::nullopt;
    return DeviceInput::GetPadKind();
}

}  // namespace

void TextLabel::Describe(engine::Type<TextLabel>& type) {
    type.Base<Behaviour>();
    type.OnEnable(&TextLabel::OnEnable);
    type.OnUpdate(&TextLabel::Update);
}

Ref<TextLabel> TextLabel::Find(const Ref<engine::Transform>& parent, std::string_view path,
                               int fontIndex) {
    const auto text = EngineUtilities::FindChildComponent<engine::RichTextBase>(parent, path);
    if (!text) return nullptr;
    auto label = text->gameObject()->AddComponent<TextLabel>();
    label->text_ = text;
    label->color_ = text->color();
    label->SetFontIndex(fontIndex);
    label->SetRichText(true);
    return label;
}

void TextLabel::SetText(std::optional<LocalizedText> text) {
    content_ = std::move(text);
    Refresh();
}

void TextLabel::SetTextKey(int textId) {
    SetText(textId == 0 ? std::nullopt : std::optional(LocalizedText(textId)));
}

void TextLabel::Refresh() {
    if (content_) SetString(content_->GetText());
}

void TextLabel::SetHighlight(bool dim) {
    // Halve the color in linear space. Half of the sRGB values would look much darker, and the text
    // would be hard to read.
    SetColor(dim ? CoreUtilities::ScaleColor(color_.linear(), 0.5f).gamma() : color_);
}

void TextLabel::SetAlpha(float alpha) {
    engine::Color color = text_->color();
    color.a = alpha;
    SetColor(color);
}

void TextLabel::SetFontIndex(int fontIndex) {
    fontIndex_ = fontIndex;
    if (auto font = AssetRegistry::GetLanguageAsset(fontIndex)) text_->SetFont(font);
}

void TextLabel::SetActive(bool active) {
    EngineUtilities::SetActiveIfChanged(gameObject(), active);
}

void TextLabel::SetAnchorPreset(int preset) {
    CoreUtilities::SetAnchorPreset(*GetRectTransform(), preset);
}

void TextLabel::FillAnchorPreset(int preset) {
    SetAnchorPreset(preset);
    CoreUtilities::SetOffsets(*GetRectTransform(), 0.0f, 0.0f, 0.0f, 0.0f);
}

void TextLabel::SetOptionsRevision(int revision) { engine::State<Options>().revision = revision; }

void TextLabel::OnEnable() {
    // Update the font at once. While the label was inactive, its font may have been released, and
    // the label may be drawn before its next `Update`.
    if (text_) Update();
}

void TextLabel::Update() {
    const Setting setting{Localization::Current(), engine::State<Options>().revision,
                          engine::Keyboard::labelsRevision(), fontIndex_};
    const auto pad = FindPadInUse();
    if (setting != setting_) {
        SetFontIndex(fontIndex_);
        Refresh();
    } else if (pad != pad_) {
        Refresh();
    }
    setting_ = setting;
    pad_ = pad;
}

}  // namespace game
