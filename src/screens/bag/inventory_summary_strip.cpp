#include "screens/bag/inventory_summary_strip.h"

#include "data/formatted_texts.h"
#include "progression/items/inventory_storage.h"
#include "ui/text_label.h"

namespace game {

bool InventorySummaryStrip::Init(const engine::Ref<engine::Transform>& root) {
    root_ = root;
    const char* paths[] = {"Embers/Label", "Coals/Label", "Valuables/Label"};
    for (size_t i = 0; i < labels_.size(); ++i) {
        labels_[i] = TextLabel::Find(root, paths[i], TextLabel::textFont);
        if (!labels_[i]) return false;
    }
    return true;
}

void InventorySummaryStrip::SetVisible(bool isVisible) {
    root_->gameObject()->SetActive(isVisible);
}

void InventorySummaryStrip::Refresh(const InventoryStorage& bag) {
    const std::array counts{bag.GetMoneyCount(), bag.CountSubKind(ItemSubKind::EmberLoot),
                            bag.CountSubKind(ItemSubKind::GoldLoot)};
    for (size_t i = 0; i < labels_.size(); ++i) {
        if (std::exchange(counts_[i], counts[i]) == counts[i]) continue;
        labels_[i]->SetText(i == 0 ? PaddedMoneyText(counts[i]) : LiteralText(counts[i]));
    }
}

}  // namespace game
