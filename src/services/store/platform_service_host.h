#pragma once

#include <memory>

#include "core/countdown_timer.h"
#include "core/singleton.h"
#include "services/store/platform_service.h"

namespace game {

/// Runs the platform's service for as long as the game lives. All others ask the
/// `PlatformServiceFacade`.
class PlatformServiceHost : public PersistentSingleton<PlatformServiceHost> {
public:
    /// Nothing more will come: the service is ready, has refused, or has had time enough. The game
    /// begins then.
    bool HasSettled() const;
    /// Null unless it is ready.
    PlatformService* GetReadyService() const;
    /// In place of the store's, before anybody has asked.
    void SetService(std::unique_ptr<PlatformService> service) { service_ = std::move(service); }

    static void Describe(engine::Type<PlatformServiceHost>& type);

private:
    void Initialize() override;
    void Update();

    std::unique_ptr<PlatformService> service_;
    CountdownTimer patience_;
};

}  // namespace game
