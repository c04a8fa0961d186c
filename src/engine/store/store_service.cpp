#include "engine/store/store_service.h"

#include "engine/base/state.h"
#include "engine/store/offline_store_service.h"

namespace engine {

namespace {

struct StoreState {
    std::unique_ptr<StoreService> service = std::make_unique<OfflineStoreService>();
};

}  // namespace

StoreService& StoreService::current() { return *State<StoreState>().service; }
void StoreService::Set(std::unique_ptr<StoreService> service) {
    State<StoreState>().service = std::move(service);
}

}  // namespace engine
