#include "screens/menus/credits_roll.h"

#include "assets/asset_registry.h"
#include "config/visual_config.h"
#include "data/data_tables.h"
#include "data/rows/story.h"
#include "engine/base/time.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text.h"
#include "input/input_actions.h"
#include "ui/glyph_text.h"
#include "ui/text_label.h"

namespace game {

bool CreditsRoll::Init(const engine::Ref<engine::Transform>& parent) {
    if (!window_.Init(parent, "Credits")) return false;
    window_.FindLabel("Hints/Label", TextLabel::titleFont)->SetText(GlyphText(2110));
    if (auto list = window_.FindChild("List")) list_ = list->transform();
    if (!window_.HasAllParts()) return false;
    BuildList();
    return true;
}

void CreditsRoll::BuildList() {
    std::array<engine::Ref<engine::RichText>, 3> styles;
    for (size_t i = 0; i < styles.size(); ++i) {
        constexpr std::array names{"Title", "Name", "Licence"};
        styles[i] = EngineUtilities::FindChildComponent<engine::RichText>(list_, names[i]);
    }
    const auto frame = EngineUtilities::FindChildComponent<engine::Image>(list_, "Picture");
    for (const CreditRow& row : DataTables::GetAllCredits()) {
        for (size_t i = 0; i < styles.size(); ++i) {
            if (row.texts[i].empty()) continue;
            auto line = engine::Object::Instantiate(styles[i], list_);
            line->transform()->SetLocalPosition(
                {styles[i]->transform()->localPosition().x, -height_, 0.0f});
            line->SetText(row.texts[i]);
        }
        if (auto sprite = AssetRegistry::GetAsset(row.pictureKey)) {
            const float half = frame->rectTransform()->rect().height / 2.0f;
            auto picture = engine::Object::Instantiate(frame, list_);
            picture->transform()->SetLocalPosition({0.0f, -height_ - half, 0.0f});
            picture->SetSprite(sprite);
            height_ += 2.0f * half;
        }
        height_ -= VisualConfig::get_CreditsRowSpacing();
    }
    for (auto& style : styles) style->gameObject()->SetActive(false);
    frame->gameObject()->SetActive(false);
}

void CreditsRoll::Open() {
    list_->SetLocalPosition({0.0f, VisualConfig::get_CreditsStartOffset(), 0.0f});
    window_.Open();
}

void CreditsRoll::Update() {
    window_.Update();
    if (!window_.IsVisible()) return;
    float way = VisualConfig::get_CreditsScrollSpeed() * engine::Time::deltaTime();
    if (InputActions::GetBinding(InputAction::Confirm).IsHeld()) {
        way *= VisualConfig::get_CreditsFastFactor();
    }
    const float place = list_->localPosition().y + way;
    list_->SetLocalPosition({0.0f, place, 0.0f});
    const bool isOver = place > height_ - VisualConfig::get_CreditsStartOffset();
    if (isOver || InputActions::IsCancelPressed() || InputActions::IsRightClickPressed()) {
        window_.Close();
    }
}

}  // namespace game
