#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/keyed_assets.h"

namespace game {

/// Loads assets of the type T by key or by label, and keeps them loaded until `ReleaseAll`.
template <class T>
class AssetLoads {
public:
    /// Returns the loaded asset with this name, or null. Assets that were loaded by label have
    /// priority over those that were loaded by key.
    engine::Ref<T> Find(std::string_view name) const {
        for (auto& labelled : labels_) {
            for (auto& asset : labelled.result()) {
                if (asset && asset->name() == name) return asset;
            }
        }
        for (auto& load : keys_) {
            auto asset = load.result();
            if (asset && asset->name() == name) return asset;
        }
        return nullptr;
    }

    /// Returns the asset with this key. If it isn't loaded yet, loads it and waits. Returns null
    /// for an unknown key; the next call with this key tries to load it again.
    engine::Ref<T> Get(std::string_view key) {
        auto asset = Find(key);
        return asset ? asset : LoadNow(key);
    }
    engine::Ref<T> LoadNow(std::string_view key) {
        return keys_.emplace_back(engine::KeyedAssets::Load<T>(key)).WaitForCompletion();
    }

    void LoadNow(const std::vector<std::string>& keys) {
        for (auto& key : keys) LoadNow(key);
    }

    // After these calls, the assets may still be loading: wait until `IsComplete` returns true.

    void Start(const std::vector<std::string>& keys) {
        for (auto& key : keys) keys_.push_back(engine::KeyedAssets::Load<T>(key));
    }
    void StartLabel(std::string_view label) {
        labels_.push_back(engine::KeyedAssets::LoadAll<T>(label));
    }

    /// Whether all loads have ended, successfully or not.
    bool IsComplete() const {
        const auto isDone = [](const engine::AssetLoad& load) { return load.IsDone(); };
        return std::ranges::all_of(keys_, isDone) && std::ranges::all_of(labels_, isDone);
    }

    void ReleaseAll() {
        for (auto& load : keys_) load.Release();
        for (auto& load : labels_) load.Release();
        keys_.clear();
        labels_.clear();
    }

private:
    std::vector<engine::AssetListHandle<T>> labels_;
    std::vector<engine::AssetHandle<T>> keys_;
};

}  // namespace game
