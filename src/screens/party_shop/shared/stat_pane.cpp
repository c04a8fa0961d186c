#include "screens/party_shop/shared/stat_pane.h"

#include "data/number_text.h"
#include "progression/stats/unit_stats.h"
#include "screens/party_shop/shared/stat_texts.h"
#include "ui/text_label.h"
#include "ui/window.h"

namespace game {

namespace {

LocalizedText WithArrow(LocalizedText value, float difference) {
    if (difference == 0.0f) return value;
    const auto arrow = NumberText::Format(difference > 0.0f ? "▲ " : "▼ ", difference);
    return JoinedText({LiteralText(arrow), std::move(value)});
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
    const bool isWeapon = whom_ == Of::Weapon;
    const std::array<float, 7> differences{static_cast<float>(diff.MaxHp),
                                           static_cast<float>(diff.PhysicalPower),
                                           static_cast<float>(diff.MagicalPower),
                                           static_cast<float>(isWeapon ? diff.Defence : diff.Guard),
                                           diff.Speed,
                                           diff.RegenFraction,
                                           diff.ExpRateFraction};
    for (size_t i = 0; i < values_.size(); ++i) {
        const auto channel = static_cast<StatChannel>(i);
        const float value = isWeapon && channel == StatChannel::Defence
                                ? stats.GetDefence()
                                : GetShownStat(stats, channel);
        values_[i]->SetText(
            WithArrow(ShownStatText(channel, value, differences[i]), differences[i]));
    }
}

}  // namespace game
