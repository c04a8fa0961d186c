#pragma once

#include <memory>

#include "battle/battle.h"
#include "core/countdown_timer.h"
#include "core/singleton.h"
#include "progression/run_map/map_stage.h"
#include "screens/bag/inventory_summary_strip.h"
#include "screens/bag/loot_screen.h"
#include "stage/cutscene_player.h"
#include "stage/node_dialog.h"
#include "stage/party_light.h"
#include "stage/pause_controller.h"
#include "stage/tutorial_guide.h"

namespace engine {
class Camera;
class Transform;
}  // namespace engine

namespace game {

class BattleBoardView;
class CutsceneScriptPlayer;
class MapCell;
class RunMap;
struct ModeRow;

/// A stage while it is played: the party's way over the run map, its battles, and what happens to
/// it between them. `GameSceneController` begins it, and ticks it until it has ended.
class InGameController : public Singleton<InGameController>, public MapStage {
public:
    InGameController();
    ~InGameController() override;

    // What content puts there.

    /// What lies on the screen in a battle.
    engine::Ref<engine::Transform> interface;
    /// What lies there while nobody fights.
    engine::Ref<engine::Transform> mapInterface;
    engine::Ref<engine::GameObject> dialog;
    engine::Ref<engine::Transform> bag;
    engine::Ref<engine::Transform> pauseMenu;
    /// For what is told on the way.
    engine::Ref<CutsceneScriptPlayer> story;
    /// That of the battlefield.
    engine::Ref<engine::Camera> camera;
    /// How fast all fights go; 1 as the tables have them.
    float speed = 1.0f;
    // Nothing reads these by now.
    float tuneA = 0.05f;
    int tuneB = 100;
    float tuneC = 5.0f;
    int tuneD = 1;
    int tuneE = 2;

    // Which stage comes next. Whoever loads the scene of the stages says so before.

    /// Its id. In which way it is played tells `GameState::get_PlayMode`.
    static int get_GameMode();
    static void set_GameMode(int stageId);
    /// It begins with a battle, where the party stands.
    static bool get_StartInBattle();
    static void set_StartInBattle(bool startsInBattle);

    /// The scenes are there.
    void BeginSession();
    /// Once a frame.
    void Tick();
    /// In place of `Tick` once it has ended: nobody acts any more.
    void TickEnd();

    /// When several are asked for, the last of them in this list counts.
    enum class End { None, Defeat, Victory, Exit, GivenUp };
    End GetEnd() const { return end_; }
    void RequestEnd(End end) { end_ = std::max(end_, end); }
    /// The keeper at the end of the way may have fallen, and only be shown how: then it ends now,
    /// as it would have.
    void EndIfWon();
    /// The player closes the window. False when there is nothing to ask him.
    bool AskToQuit();
    /// The fight stands still, or what is shown in its place.
    void SetPaused(bool isPaused);
    /// The darkness through which the party goes from place to place still shows.
    bool IsDark() const;
    /// It hasn't even half gone.
    bool IsCovered() const;

    /// What the fight at the end of the way has paid; the bag has them.
    int GetKeepersEmbers() const { return keepersEmbers_; }
    /// Pays embers for what the party has learned by now, and returns them.
    int PayForExperience(Wallet& wallet) const;

    const ModeRow& Row() const { return *row_; }
    const RunMap& Map() const { return *map_; }
    Battle battle;
    LootScreen lootScreen;
    TutorialGuide tutorial{*this};

    // As the stage of its run map.

    std::vector<Traveller*> GetParty() override;
    InventoryStorage& GetBag() override { return battle.stageInventory; }
    InventoryStorage& GetLoot() override { return battle.lootInventory; }
    ConsumableGauge& GetGauge() override { return battle.gauge; }
    void StartBattle() override;
    void ShowWaypoint() override { dialog_.ShowRestPage(); }
    void ShowOffer(const std::vector<int>& itemIds) override { dialog_.ShowShopPage(itemIds); }
    void ShowTreasure(const std::vector<int>& itemIds) override { dialog_.ShowTreasure(itemIds); }
    void ShowEvent(const MapEvent& event) override { dialog_.ShowEvent(event); }
    void StartScript(int scriptId) override;

    /// What the party has found, won or bought lies beside the bag, and the player packs it.
    void TakeLoot(bool wasBought);

    static void Describe(engine::Type<InGameController>& type);

private:
    void AnswerForInput();

    void FollowFocus(bool hasFocus) { pause_.FollowFocus(hasFocus); }
    /// The story goes on meanwhile, and nothing else does.
    bool IsTelling() const { return scriptId_ != 0 || cutscene_.IsRunning(); }

    /// The second one if `RunMap::BossPhase` is 1, and there is one.
    const engine::Ref<engine::TimelinePlayer>& ChooseTimeline(
        const engine::Ref<engine::TimelinePlayer>& first,
        const engine::Ref<engine::TimelinePlayer>& second) const;
    /// Of the stage; null where the results follow at once.
    const engine::Ref<engine::TimelinePlayer>& GetEnding() const;
    /// False when it is null.
    bool PlayTimeline(const engine::Ref<engine::TimelinePlayer>& timeline);
    /// The fight begins, or the stage has ended.
    void EndTimeline();
    void BeginBattle();
    void StepBattle();
    void EndBattle();
    // Where the blur of the fights' camera ends, if it has any.

    void RestoreDepthOfFieldEnd();
    void ApplyBossDepthOfFieldEnd();
    const std::string& PickBattleMusic() const;
    void PlayStageMusic() const;
    /// The light burns down, with a warning when it is low, and the party recovers, or suffers in
    /// the dark.
    void StepLight(float seconds);

    /// The party sets out for this place.
    void StartTransition(MapCell& cell);
    void StepTransition(float seconds);
    /// It opens as soon as nothing else is to do, and the bag over it.
    void StepMap();
    /// The screen gets dark, the story is told, and the way goes on.
    void StepScript();
    void ShowMapBehind();
    void ShowPlace();
    void UpdateMapInterface();

    const ModeRow* row_ = nullptr;
    std::unique_ptr<RunMap> map_;
    /// The battle owns it.
    BattleBoardView* view_ = nullptr;
    NodeDialog dialog_{*this};
    PauseController pause_{*this};
    CutscenePlayer cutscene_;
    End end_ = End::None;
    int keepersEmbers_ = 0;
    /// As content has it.
    float mainDepthOfFieldEnd_ = 0.0f;

    InventorySummaryStrip carried_;
    PartyLight light_;

    /// Null while the party isn't on its way.
    MapCell* goal_ = nullptr;
    CountdownTimer transitionTimer_;

    /// 0 while nothing is told.
    int scriptId_ = 0;
};

}  // namespace game
