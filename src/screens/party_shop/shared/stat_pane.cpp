#include "screens/party_shop/shared/stat_pane.h"

#include "core/core_utilities.h"
#include "data/number_text.h"
#include "progression/stats/unit_stats.h"
#include "screens/party_shop/shared/stat_texts.h"
#include "ui/text_label.h"
#include "ui/window.h"

namespace game {

namespace {

LocalizedText WithArrow(LocalizedText value, float difference) {
    if (difference == 0.0f) return value;
    const std::string arrow = NumberText::Format(difference > 0.0f ? "▲ " : "▼ ", difference);
    return LocalizedText(0, [=](auto&) { return arrow + value.GetText(); });
}

}  // namespace

void StatPane::Init(Window& window, const std::string& path, Of whom) {
    struct Row {
        const char* name;
        int captionId;
    };
    constexpr std::array<Row, 7> rows{{{"HitPoints", 5002},
                                       {"Strength", 5004},
                                       {"Magic", 5006},
                                       {"Defence", 5008},
                                       {"Speed", 5010},
                                       {"Recovery", 5012},
                                       {"Learning", 5014}}};
    whom_ = whom;
    for (size_t i = 0; i < rows.size(); ++i) {
        const std::string row = path + "/" + rows[i].name;
        window.FindLabel(row + "/Label", TextLabel::textFont, rows[i].captionId);
        values_[i] = window.FindLabel(row + "/Value", TextLabel::textFont);
    }
}

void StatPane::Fill(const UnitStats& stats, const StatDiff& diff) {
    const auto whole = [](float value, int difference) {
        return WithArrow(IntValueText(static_cast<int>(value), static_cast<float>(difference)),
                         static_cast<float>(difference));
    };
    // What the hands hold wards off blows, too.
    const bool countsHands = whom_ == Of::Member;
    const int defence = countsHands ? CoreUtilities::RoundNearlyInteger(stats.GetGuard() * 2.0f)
                                    : static_cast<int>(stats.GetDefence());
    const std::array<LocalizedText, 7> texts{
        whole(static_cast<float>(stats.GetMaxHp()), diff.MaxHp),
        whole(stats.GetPower(false), diff.PhysicalPower),
        whole(stats.GetPower(true), diff.MagicalPower),
        whole(static_cast<float>(defence), countsHands ? diff.Guard : diff.Defence),
        WithArrow(RateValueText(stats.GetSpeedPerSecondDisplay(), diff.Speed), diff.Speed),
        WithArrow(RecoveryValueText(stats.GetRegenFraction() * 100.0f, diff.RegenFraction),
                  diff.RegenFraction),
        WithArrow(LearningValueText(stats.GetExpRateFraction(), diff.ExpRateFraction),
                  diff.ExpRateFraction)};
    for (size_t i = 0; i < texts.size(); ++i) values_[i]->SetText(texts[i]);
}

}  // namespace game
