#include "services/store/platform_service_facade.h"

#include "core/localization.h"
#include "data/game_constants.h"
#include "data/rows/kinds.h"
#include "engine/base/state.h"
#include "progression/state/game_state.h"
#include "progression/state/save_data.h"
#include "services/store/platform_service_host.h"

namespace game {

namespace {

struct PlatformEvent {
    bool isRaised = false;
};

/// Returns null while no on-screen keyboard is available.
PlatformService* GetKeyboard() {
    auto* service = PlatformServiceFacade::Service();
    return service && service->IsTextInputAvailable() ? service : nullptr;
}

}  // namespace

PlatformService* PlatformServiceFacade::Service() {
    const auto host = PlatformServiceHost::Instance();
    return host ? host->GetReadyService() : nullptr;
}

std::unique_ptr<IStorage> PlatformServiceFacade::MakeStorage() {
    return Service() ? Service()->MakeStorage() : nullptr;
}
GameLanguage PlatformServiceFacade::GetPlatformLanguage() {
    return Service() ? Service()->GetLanguage() : Localization::MapSystemLanguage();
}
bool PlatformServiceFacade::CanChangeResolution() {
    return !Service() || Service()->CanChangeResolution();
}
bool PlatformServiceFacade::CanChangeScreenMode() {
    return !Service() || Service()->CanChangeScreenMode();
}

bool PlatformServiceFacade::ShowTextInput(const std::string& text, int maxLength) {
    auto* keyboard = GetKeyboard();
    return keyboard && keyboard->ShowTextInput(text, maxLength);
}
bool PlatformServiceFacade::IsTextInputDone() {
    auto* keyboard = GetKeyboard();
    return keyboard && keyboard->IsTextInputDone();
}
std::string PlatformServiceFacade::GetEnteredText() {
    auto* keyboard = GetKeyboard();
    return keyboard ? keyboard->GetEnteredText() : "";
}

void PlatformServiceFacade::NotifyPlatformEvent() {
    const int oldRoad = GameConstants::GetUnlockId(StageNumber::OldRoad, PlayMode::ByLantern);
    if (!Service() || !GameState::get_UnlockStore().IsCleared(oldRoad)) return;
    if (!std::exchange(engine::State<PlatformEvent>().isRaised, true)) Service()->OnPlatformEvent();
}

}  // namespace game
