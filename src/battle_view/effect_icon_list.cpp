#include "battle_view/effect_icon_list.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "core/engine_utilities.h"
#include "data/rows/battle.h"
#include "engine/canvas/image.h"
#include "engine/text/rich_text_base.h"
#include "progression/stats/passive_effect.h"
#include "progression/stats/unit_stats.h"

namespace game {

void EffectIconList::Refresh(const UnitStats& stats, Effects more) {
    std::vector<const PassiveEffect*> shown;
    const auto add = [&](const std::shared_ptr<PassiveEffect>& effect) {
        if (effect->IsActive() && !effect->Definition.iconKey.empty()) {
            shown.push_back(effect.get());
        }
    };
    for (auto& [key, effect] : stats.Passives()) add(effect);
    for (auto& effect : more) add(effect);
    std::ranges::sort(shown, {}, [](const PassiveEffect* effect) {
        return std::tuple(effect->ActivatedAt, -effect->GetSortKey());
    });

    for (size_t i = 0; i < rows.size(); ++i) {
        const NumberedRow& row = rows[i];
        if (!row.label) continue;
        EngineUtilities::SetActiveIfChanged(row.rowObject, i < shown.size());
        if (i >= shown.size()) continue;
        row.icon->SetSprite(shown[i]->GetIcon());
        row.label->SetText(shown[i]->HasDuration() ? shown[i]->Timer->RemainingText() : "");
    }
}

}  // namespace game
