#include "battle_view/screen/wrapped_text_mesh_label.h"

#include <algorithm>
#include <sstream>

#include "battle/actions/action_owner.h"
#include "battle/actions/battle_action.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_figure.h"
#include "battle/party/player_character.h"
#include "config/visual_config.h"
#include "core/core_utilities.h"
#include "data/rows/battle.h"
#include "engine/base/format.h"
#include "progression/tutorial/tutorial_flow.h"
#include "ui/text_label.h"

namespace game {

namespace {

struct LogText {
    static constexpr int begins = 9000;
    static constexpr int partyHits = 9001;
    static constexpr int partyHitsFriend = 9002;
    static constexpr int enemyHits = 9003;
    static constexpr int reachesNobody = 9004;
    static constexpr int strength = 9005;
    static constexpr int magic = 9006;
    static constexpr int helps = 9007;
    static constexpr int health = 9008;
    static constexpr int isReady = 9009;
    static constexpr int firstAction = 9010;
    static constexpr int secondAction = 9011;
    static constexpr int battleItemIsReady = 9012;
    static constexpr int windsUp = 9013;
    static constexpr int isUnhurt = 9016;
    static constexpr int onlyWhileItWindsUp = 9017;
    static constexpr int isNotBeaten = 9018;
    static constexpr int whereToStand = 9020;
    static constexpr int hitsBeatenEnemy = 9022;
};

/// Returns the name with `<` replaced: a name that the player has typed must not act as markup.
LocalizedText NameOf(const ActionOwner& owner) {
    std::string name = owner.GetName();
    for (size_t at; (at = name.find('<')) != std::string::npos;) name.replace(at, 1, "‹");
    return LiteralText(name);
}

LocalizedText KindOf(const BattleAction& action) {
    if (action.IsPhysical()) return LocalizedText(LogText::strength);
    return action.IsMagical() ? LocalizedText(LogText::magic) : LiteralText("");
}

int GetRawPower(const BattleAction& action) {
    if (!action.IsPhysical() && !action.IsMagical()) return 0;
    return static_cast<int>(
        action.Owner->GetStats().GetAttackValue({.isMagical = action.IsMagical(),
                                                 .itemFactor = action.GetSourceItemFactor(),
                                                 .powerFactor = action.GetPowerFactor()}));
}

}  // namespace

void WrappedTextMeshLabel::Init(const engine::Ref<engine::Transform>& parent,
                                std::string_view path) {
    label_ = TextLabel::Find(parent, path, TextLabel::titleFont);
    color_ = label_->GetComponent<engine::RichTextBase>()->color();
    Clear();
}

void WrappedTextMeshLabel::Clear() {
    lines_.clear();
    misses_ = 0;
    Show();
}

void WrappedTextMeshLabel::Log(int textId, std::vector<TextValue> values) {
    std::istringstream text(FilledText(textId, std::move(values)).GetText());
    for (std::string line; std::getline(text, line);) lines_.push_back(line);
    while (lines_.size() > maxLines) lines_.pop_front();
    Show();
}

void WrappedTextMeshLabel::Show() {
    // Opacity of the visible lines as hexadecimal numbers, from the newest line to the oldest.
    constexpr std::array<const char*, 6> alphas{"ff", "d8", "b4", "94", "78", "60"};
    std::string shown;
    for (size_t age = std::min(lines_.size(), alphas.size()); age-- > 0;) {
        shown += engine::Format("<alpha=#{0}>{1}</alpha>\n", alphas[age],
                                lines_[lines_.size() - 1 - age]);
    }
    label_->SetString(std::move(shown));
}

void WrappedTextMeshLabel::LogBattleStart() { Log(LogText::begins, {}); }

void WrappedTextMeshLabel::LogDamage(const BattleAction& action, const TargetRef& target,
                                     int damage) {
    const auto actor = action.Owner;
    const bool isParty = static_cast<bool>(actor->AsPlayer());
    if (!isParty && !(actor->AsUnit() && target.IsPlayer())) return;
    const LocalizedText targetName =
        target.IsPlayer() ? NameOf(*target.Player) : NameOf(*target.Unit);
    const bool isAppearing = target.IsUnit() && target.Unit->Figure().IsAppearing();
    if (damage == 0 && (isAppearing || target.GetStats().IsImmune())) {
        Log(LogText::isUnhurt, {{"target", targetName}});
        return;
    }
    if (damage == 0 && target.IsUnit() && TutorialFlow::IsInterruptTraining()) {
        Log(LogText::onlyWhileItWindsUp, {});
        return;
    }
    const int raw = GetRawPower(action);
    // By how many percent the damage is below the attack's strength: because of the target's
    // defence, or because friends hurt each other less. Negative if the damage exceeds the
    // strength, for example because the target was casting.
    const int kept = raw > 0 ? (raw - damage) * 100 / raw : 100;
    const std::string percent = (kept < 0 ? "+" : "−") + std::to_string(std::abs(kept));
    const int textId = !isParty            ? LogText::enemyHits
                       : target.IsPlayer() ? LogText::partyHitsFriend
                                           : LogText::partyHits;
    Log(textId, {{"kind", KindOf(action)},
                 {"actor", NameOf(*actor)},
                 {"target", targetName},
                 {"raw", LiteralText(raw)},
                 {"percent", LiteralText(percent)},
                 {"damage", LiteralText(damage)}});
}

void WrappedTextMeshLabel::LogActionUse(const BattleAction& action) {
    if (!action.Owner->AsPlayer()) return;
    Log(LogText::reachesNobody, {{"kind", KindOf(action)}, {"actor", NameOf(*action.Owner)}});
    constexpr int missesBeforeAdvice = 2;
    if (action.IsDamaging() && ++misses_ == missesBeforeAdvice) Log(LogText::whereToStand, {});
}

void WrappedTextMeshLabel::LogTooLate(const BattleAction& action) {
    Log(LogText::hitsBeatenEnemy, {{"actor", NameOf(*action.Owner)}});
}

void WrappedTextMeshLabel::LogSupportValue(const BattleAction& action) {
    if (!action.Owner->AsPlayer()) return;
    Log(LogText::helps, {{"actor", NameOf(*action.Owner)},
                         {"value", LiteralText(action.Definition.actionCooldown)}});
}

void WrappedTextMeshLabel::LogHealthPercent(const PlayerCharacter& target) {
    const int percent =
        static_cast<int>(target.Hp * 100.0f / static_cast<float>(target.GetMaxHp()));
    Log(LogText::health, {{"target", NameOf(target)}, {"value", LiteralText(percent)}});
}

void WrappedTextMeshLabel::LogPlayerEvent(const BattleAction& action, bool isSecond) {
    Log(LogText::isReady,
        {{"actor", NameOf(*action.Owner)},
         {"state", LocalizedText(isSecond ? LogText::secondAction : LogText::firstAction)}});
}

void WrappedTextMeshLabel::LogPartyEvent() { Log(LogText::battleItemIsReady, {}); }

void WrappedTextMeshLabel::LogUnitValue(float seconds) {
    Log(LogText::windsUp, {{"value", LiteralText(seconds)}});
}

void WrappedTextMeshLabel::LogLastPhase(const ActionOwner& boss) {
    Log(LogText::isNotBeaten, {{"actor", NameOf(boss)}});
}

void WrappedTextMeshLabel::ShowDanger(float share) {
    label_->SetColor(engine::Color::Lerp(color_, VisualConfig::get_WorldLabelColor(), share));
}

}  // namespace game
