#include "showcase/battle_showcase.h"

#include "audio/sfx_request_queue.h"
#include "battle/party/player_roster.h"
#include "battle_view/battle_board_view.h"
#include "data/data_tables.h"
#include "data/localization.h"
#include "data/rows/run_map.h"
#include "engine/graphics/camera.h"
#include "engine/object/describe.h"
#include "progression/run_map/battle_target.h"
#include "progression/state/game_state.h"
#include "progression/tutorial/tutorial_flow.h"

namespace game {

BattleShowcase::BattleShowcase() = default;
BattleShowcase::~BattleShowcase() = default;

void BattleShowcase::Describe(engine::Type<BattleShowcase>& type) {
    type.Base<Behaviour>();
    type.Field("encounters", &BattleShowcase::encounters);
    type.Field("place", &BattleShowcase::place);
    type.Field("isBoss", &BattleShowcase::isBoss);
    type.Field("interface", &BattleShowcase::interface);
    type.Field("map", &BattleShowcase::map);
    type.Field("surroundings", &BattleShowcase::surroundings);
    type.OnStart(&BattleShowcase::Start);
    type.OnUpdate(&BattleShowcase::Update);
}

void BattleShowcase::Start() {
    Localization::InitFromSystem();
    GameState::NewGame(0);
    TutorialFlow::Skip();
    battle_ = std::make_unique<Battle>();
    auto view = std::make_unique<BattleBoardView>();
    view->Init({interface, map, surroundings, engine::Camera::main()});
    view_ = view.get();
    battle_->SetPicture(std::move(view));
    battle_->gauge.Refill();
    StartNext();
}

void BattleShowcase::StartNext() {
    PlayerRoster::Instance()->Reset();
    const auto kind = isBoss ? BattleTarget::Kind::Boss : BattleTarget::Kind::Main;
    const auto target =
        std::make_shared<BattleTarget>(*DataTables::FindMapTarget(place), kind, std::vector<int>());
    target->EncounterIds = {encounters[next_ % encounters.size()]};
    ++next_;
    view_->Show();
    battle_->StartBattlePhase({.target = target, .placeLevel = 2});
}

void BattleShowcase::Update() {
    if (battle_->Step() != Battle::Result::Running) {
        battle_->SettleBattle();
        StartNext();
    }
    view_->Tick();
    SfxRequestQueue::Tick();
}

}  // namespace game
