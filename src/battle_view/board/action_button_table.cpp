#include "battle_view/board/action_button_table.h"

#include "core/engine_utilities.h"
#include "engine/animation/animation.h"
#include "engine/canvas/image.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"

namespace game {

void ActionButtonTable::Init(const engine::Ref<engine::Transform>& plate) {
    constexpr std::array<const char*, count> names{"First", "Second"};
    constexpr std::array<int, count> keys{853, 854};
    for (int i = 0; i < count; ++i) {
        auto object = plate->Find(names[i]);
        if (const auto variant = plate->Find(std::string(names[i]) + "Variant")) {
            if (object) object->gameObject()->SetActive(false);
            object = variant;
            object->gameObject()->SetActive(true);
        }
        const auto find = [&](const char* path) {
            return EngineUtilities::FindChildComponent<engine::Image>(object, path);
        };
        buttons_[i] = {object->GetComponent<engine::Animation>(),
                       object->GetComponent<engine::Image>(),
                       find("Waiting"),
                       find("Icon"),
                       find("Rest"),
                       find("Ready"),
                       EngineUtilities::FindChild(object, "Warning"),
                       EngineUtilities::FindChild(object, "Key"),
                       find("Cast")};
        TextLabel::Find(object, "Key/Text", TextLabel::textFont)->SetText(GlyphText(keys[i]));
    }
    SetKeysVisible(false);
}

void ActionButtonTable::SetIcons(const std::array<engine::Ref<engine::Sprite>, count>& icons) {
    for (int i = 0; i < count; ++i) {
        auto& button = buttons_[i];
        button.background->gameObject()->SetActive(static_cast<bool>(icons[i]));
        button.waiting->SetSprite(icons[i]);
        button.icon->SetSprite(icons[i]);
    }
}

void ActionButtonTable::SetFillAmounts(const std::array<float, count>& amounts) {
    for (int i = 0; i < count; ++i) {
        buttons_[i].icon->SetFillAmount(amounts[i]);
        buttons_[i].rest->SetFillAmount(1.0f - amounts[i]);
        buttons_[i].ready->SetFillAmount(amounts[i]);
    }
}

void ActionButtonTable::SetWarnings(const std::array<bool, count>& warnings) {
    for (int i = 0; i < count; ++i) {
        EngineUtilities::SetActiveIfChanged(buttons_[i].warning, warnings[i]);
    }
}

void ActionButtonTable::SetKeysVisible(bool isVisible) {
    for (auto& button : buttons_) EngineUtilities::SetActiveIfChanged(button.key, isVisible);
}

void ActionButtonTable::SetCasting(int button, float share) {
    for (int i = 0; i < count; ++i) {
        auto& ring = buttons_[i].cast;
        EngineUtilities::SetActiveIfChanged(ring->gameObject(), i == button);
        if (i == button) ring->SetFillAmount(share);
    }
}

void ActionButtonTable::PlayPress(int button, bool isAccepted) {
    auto& clips = *buttons_.at(button).clips;
    clips.Stop();
    clips.Play(isAccepted ? "press" : "refuse");
}

void ActionButtonTable::SetIconColour(const engine::Color& color) {
    for (auto& button : buttons_) button.icon->SetColor(color);
}

void ActionButtonTable::SetBackground(const engine::Color& color) {
    for (auto& button : buttons_) button.background->SetColor(color);
}

void ActionButtonTable::SetUsable(const std::array<bool, count>& usable) {
    constexpr engine::Color dark{0.4f, 0.4f, 0.4f, 1.0f};
    for (int i = 0; i < count; ++i) {
        const auto tint = usable[i] ? engine::Color::white : dark;
        buttons_[i].background->SetTint(tint);
        buttons_[i].icon->SetTint(tint);
    }
}

void ActionButtonTable::BindClickHandlers(const std::function<void(int button)>& onPress) {
    for (int i = 0; i < count; ++i) {
        UiHandle::LeftPress.Find(buttons_[i].background->gameObject(),
                                 [onPress, i](auto&) { onPress(i); });
    }
}

}  // namespace game
