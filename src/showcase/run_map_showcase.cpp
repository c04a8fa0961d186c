#include "showcase/run_map_showcase.h"

#include "audio/audio_manager.h"
#include "audio/sfx_request_queue.h"
#include "config/balance_config.h"
#include "core/localization.h"
#include "data/data_tables.h"
#include "data/rows/run_map.h"
#include "engine/base/time.h"
#include "engine/object/describe.h"
#include "engine/scene/scene_manager.h"
#include "map_view/map_view.h"
#include "progression/run_map/run_map.h"
#include "ui/screen_fader.h"

namespace game {

RunMapShowcase::RunMapShowcase() = default;
RunMapShowcase::~RunMapShowcase() = default;

void RunMapShowcase::Describe(engine::Type<RunMapShowcase>& type) {
    type.Base<Behaviour>();
    type.Field("stage", &RunMapShowcase::stage);
    type.Field("view", &RunMapShowcase::view);
    type.OnStart(&RunMapShowcase::Start);
    type.OnUpdate(&RunMapShowcase::Update);
}

void RunMapShowcase::Start() {
    Localization::InitFromSystem();
    const ModeRow& row = *DataTables::GetMode(stage);
    AudioManager::PlayMusicByKey(row.stageMusic, 0.5f, true);
    map_ = std::make_unique<RunMap>(row);
    gauge_.Refill();
    view->onGoToPoint = [this](MapCell& cell) {
        nextCell_ = &cell;
        view->Close();
        ScreenFader::FadeOut(0.4f);
    };
    view->Build(*map_);
    view->Open();
    ScreenFader::FadeIn(0.4f);  // at the end of the map, the scene has faded out and started again
}

void RunMapShowcase::Update() {
    view->Update(engine::Time::deltaTime());
    if (nextCell_ && !view->IsActive() && ScreenFader::IsFadeDone()) Arrive();
    SfxRequestQueue::Tick();
}

void RunMapShowcase::Arrive() {
    map_->MoveTo(*std::exchange(nextCell_, nullptr));
    if (map_->CurrentCell().Links.empty()) {
        engine::SceneManager::LoadScene(gameObject()->scene().name());
        return;
    }
    constexpr float lightPerMove = 6.0f;
    gauge_.Add(-lightPerMove);
    map_->ConcealCells(gauge_.GetStep().ConcealedFraction);
    view->Open();
    ScreenFader::FadeIn(0.4f);
}

}  // namespace game
