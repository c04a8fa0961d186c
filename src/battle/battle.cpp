#include "battle/battle.h"

#include <algorithm>

#include "audio/audio_manager.h"
#include "audio/sound_bank.h"
#include "battle/actions/item_use_action.h"
#include "battle/battle_statistics.h"
#include "battle/enemies/unit_base.h"
#include "battle/enemies/unit_manager.h"
#include "battle/item_use.h"
#include "battle/party/formation.h"
#include "battle/party/player_character.h"
#include "battle/party/player_roster.h"
#include "config/balance_config.h"
#include "engine/base/state.h"
#include "engine/base/time.h"

namespace game {

namespace {

struct CurrentBattle {
    Battle* battle = nullptr;
};

}  // namespace

Battle::Battle() : picture_(std::make_unique<BattlePicture>()) {
    engine::State<CurrentBattle>().battle = this;
}

Battle::~Battle() {
    auto& current = engine::State<CurrentBattle>().battle;
    if (current == this) current = nullptr;
}

Battle* Battle::Current() { return engine::State<CurrentBattle>().battle; }

float Battle::GetFrameTime() const { return isPaused ? 0.0f : engine::Time::deltaTime() * speed; }

void Battle::StartBattlePhase(Surroundings surroundings) {
    surroundings_ = std::move(surroundings);
    isRunning_ = true;
    isOver_ = false;
    enemiesCleared_ = false;
    endTimer_.Reset();
    UnitManager::Instance()->Setup();
    events.Started.Invoke();

    auto& roster = *PlayerRoster::Instance();
    for (auto& player : roster.GetAllPlayers(false)) player->ResetForBattle();
    roster.ForgetSelection();
    if (auto* formation = roster.Formation()) formation->Reset();
    cursor.Show();
    BattleStatistics::Reset();
}

Battle::Result Battle::Step() {
    if (!isRunning_) return Result::None;
    const float seconds = GetFrameTime();
    if (!isPaused) {
        StepSelection();
        cursor.Update();
        UnitManager::Instance()->Update(seconds);
        PlayerRoster::Instance()->Update(seconds);
        refillCooldown_.Tick(seconds);
        BattleStatistics::Tick(engine::Time::deltaTime());
    }
    if (isOver_) return Result::None;

    if (!enemiesCleared_ && UnitManager::Instance()->Count() == 0) {
        enemiesCleared_ = true;
        endTimer_.Start(BalanceConfig::get_PhaseDelay());
    }
    if (enemiesCleared_) {
        endTimer_.Tick(seconds);
        if (endTimer_.IsRunning()) return Result::Running;
        isOver_ = true;
        return Result::Won;
    }
    const auto players = PlayerRoster::Instance()->GetAllPlayers(true);
    const bool isAnybodyMoving = std::any_of(players.begin(), players.end(),
                                             [](auto& player) { return player->IsMoving(); });
    if (isAnybodyMoving || PlayerRoster::Instance()->CountAlive() > 0) return Result::Running;
    isOver_ = true;
    BattleStatistics::Stop();
    return Result::Lost;
}

void Battle::StepSelection() {
    const int id = std::exchange(pendingSelection, 0);
    auto character = PlayerRoster::Instance()->GetById(id, true);
    if (character && character->IsAlive()) PlayerRoster::Instance()->SetSelected(id);
}

void Battle::SettleBattle() {
    auto& roster = *PlayerRoster::Instance();
    roster.ForgetSelection();
    for (auto& player : roster.GetAllPlayers(false)) {
        player->ResetForBattle();
        player->GetStats().NotifyPassives(false);
    }
    roster.ItemUse().ResetCooldown();
    for (auto& player : roster.GetLivingPlayers()) player->AddExperience(surroundings_.experience);
    BattleStatistics::Stop();
}

void Battle::ResetBattle() {
    isRunning_ = false;
    enemiesCleared_ = false;
    isOver_ = false;
}

void Battle::UseGaugeRefill() {
    auto* flask = stageInventory.FindSubKind(static_cast<int>(ItemUseKind::RefillGauge));
    if (!flask || refillCooldown_.IsRunning() || !CanUseConsumable(*flask)) {
        AudioManager::PlaySfx(SoundBank::get_BuzzerSfx());
        return;
    }
    UseConsumable(*flask);
    stageInventory.TryConsume(flask->GetId(), 1);
    refillCooldown_.Start(BalanceConfig::get_WidgetTime());
}

}  // namespace game
