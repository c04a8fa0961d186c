#include "engine/object/asset.h"

#include <unordered_map>

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/state.h"
#include "engine/object/field.h"

namespace engine {

namespace {

struct AssetStore {
    std::unordered_map<const Asset*, std::unique_ptr<Asset>> assets;
};

}  // namespace

void Asset::Keep(std::unique_ptr<Asset> asset) {
    const Asset* key = asset.get();
    State<AssetStore>().assets.emplace(key, std::move(asset));
}

bool Asset::IsKept(const Asset& asset) { return State<AssetStore>().assets.contains(&asset); }

std::unique_ptr<Asset> Asset::Release(Asset& asset) {
    return std::move(State<AssetStore>().assets.extract(&asset).mapped());
}

std::unique_ptr<Asset> Asset::Copy() const {
    throw Error(Format("{0} can't be copied: its type doesn't support that", name()));
}

std::unique_ptr<Asset> ScriptableObject::Copy() const {
    std::unique_ptr<ScriptableObject> copy(static_cast<ScriptableObject*>(type_->make().release()));
    copy->SetType(*type_);
    copy->SetName(name());
    CopyFields(*type_, *this, *copy);
    return copy;
}

}  // namespace engine
