#include "progression/run_map/map_event.h"

#include <algorithm>

#include "core/core_utilities.h"
#include "data/row_text.h"
#include "data/rows/run_map.h"
#include "progression/run_map/map_stage.h"
#include "progression/run_map/run_map.h"
#include "progression/state/consumable_gauge.h"
#include "progression/state/game_state.h"
#include "progression/stats/unit_stats.h"

namespace game {

namespace {

enum TargetMode { Nobody = 0, ChosenMember = 1, Everybody = 2 };

/// Upgrades make the light last longer here, too.
void AddLight(float amount, ConsumableGauge& gauge) {
    gauge.Add(amount < 0.0f ? amount * GameState::get_Collection().GetGaugeFactor() : amount);
}

/// The table counts stats from 1; after the last one come both powers at once.
void AddStatModifier(const MapEventEffectRow& effect, UnitStats& stats) {
    constexpr int bothPowers = 8;
    if (effect.statKind == bothPowers) {
        stats.AddPowerModifier(effect.amount);
    } else {
        stats.AddModifier(static_cast<StatChannel>(effect.statKind - 1), effect.amount);
    }
}

}  // namespace

bool MapEvent::HasMarkedOption() const {
    return std::ranges::any_of(Definition.Entries, [](auto& option) { return option.HasHarm; });
}

bool MapEvent::OptionNeedsTarget(int option) const {
    return std::ranges::any_of(Definition.Entries.at(option).OptionRows,
                               [](auto* effect) { return effect->target == ChosenMember; });
}

std::vector<Traveller*> MapEvent::GetTargets(const MapEventEffectRow& effect, int member,
                                             MapStage& stage) {
    auto party = stage.GetParty();
    if (effect.target == ChosenMember) {
        const bool isThere = member >= 0 && member < std::ssize(party) && party[member]->IsActive();
        return isThere ? std::vector{party[member]} : std::vector<Traveller*>();
    }
    if (effect.target != Everybody) return {};
    // Who is down learns nothing, but gets up with the others.
    if (effect.kind != MapEffectKind::Restore) {
        std::erase_if(party, [](auto* one) { return !one->IsActive() || !one->IsAlive(); });
    }
    return party;
}

std::vector<int> MapEvent::ApplyOption(int option, int member, MapStage& stage) const {
    std::vector<int> given;
    const auto give = [&](int itemId) {
        if (stage.GiveItem(itemId)) given.push_back(itemId);
    };
    for (const MapEventEffectRow* effect : Definition.Entries.at(option).OptionRows) {
        const auto targets = GetTargets(*effect, member, stage);
        using enum MapEffectKind;
        switch (effect->kind) {
            case ChangeGauge: AddLight(effect->amount, stage.GetGauge()); break;
            case Restore:
                for (Traveller* one : targets) one->SetHpFraction(1.0f);
                break;
            case Experience:
                for (Traveller* one : targets) one->AddExperience(static_cast<int>(effect->amount));
                break;
            case ChangeStat:
            case ChangeStatToo:
                for (Traveller* one : targets) AddStatModifier(*effect, one->GetStats());
                break;
            case RandomGifts: {
                const auto& gifts = map_.Definition.GiftList;
                for (int i = 0; i < effect->count && !gifts.empty(); ++i) {
                    give(CoreUtilities::PickOne(gifts));
                }
                break;
            }
            case FixedGifts:
                for (int itemId : effect->itemIds) give(itemId);
                break;
            case Script:
                if (!effect->scriptStep) break;
                map_.BossPhase = effect->bossPhase;
                stage.StartScript(effect->scriptStep);
                break;
            case None: break;
        }
    }
    return given;
}

}  // namespace game
