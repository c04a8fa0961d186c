#pragma once

#include <memory>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/content/resources.h"

namespace engine {

enum class LoadStatus { None = 0, Succeeded = 1, Failed = 2 };

/// A load that somebody asked for, as a value: copies stand for the same load. Whoever asked keeps
/// it as long as the assets are needed.
class AssetLoad {
public:
    /// There is such a load, and it wasn't released.
    bool IsValid() const;
    /// An invalid load is done, too.
    bool IsDone() const;
    LoadStatus status() const;

    /// Destroys the assets that no other load and no scene holds.
    void Release();

protected:
    friend class KeyedAssets;
    struct Operation;

    void Finish() const;
    /// Empty until the load has succeeded, and after its release.
    const std::vector<Ref<Object>>& assets() const;

private:
    std::shared_ptr<Operation> operation_;
};

template <class T>
class AssetHandle : public AssetLoad {
public:
    /// Null until the load has succeeded.
    Ref<T> result() const { return assets().empty() ? nullptr : Resources::Cast<T>(assets()[0]); }
    Ref<T> WaitForCompletion() const {
        Finish();
        return result();
    }
};

template <class T>
class AssetListHandle : public AssetLoad {
public:
    std::vector<Ref<T>> result() const {
        std::vector<Ref<T>> all;
        for (auto& asset : assets()) all.push_back(Resources::Cast<T>(asset));
        return all;
    }
    std::vector<Ref<T>> WaitForCompletion() const {
        Finish();
        return result();
    }
};

/// Assets that tables and saves name by key. `content/keys.yaml` lists which: the key is the name
/// of the asset's file, and a label stands for several. A name that isn't listed is a failed load;
/// a missing key and a broken file are errors that are logged once.
class KeyedAssets {
public:
    /// Reads the list, which is otherwise done at the first load. False when it is broken.
    static bool Initialize();

    template <class T>
    static AssetHandle<T> Load(std::string_view key) {
        return Start<AssetHandle<T>, T>(key, false);
    }
    /// In the order of the list; at least one, or the load has failed.
    template <class T>
    static AssetListHandle<T> LoadAll(std::string_view labelOrKey) {
        return Start<AssetListHandle<T>, T>(labelOrKey, true);
    }

    /// How many have begun since the game did.
    static int loadCount();

    /// For tests: from now on loads take so many frames, or fail.
    static void SetDelay(int frames);
    static void SetFailing(bool isFailing);

private:
    using Test = bool (*)(const Ref<Object>& asset);

    template <class Handle, class T>
    static Handle Start(std::string_view name, bool isLabel) {
        Handle handle;
        Test isWanted = [](auto& asset) { return static_cast<bool>(Resources::Cast<T>(asset)); };
        Start(handle, Resources::KindOf<T>(), name, isLabel, isWanted);
        return handle;
    }
    static void Start(AssetLoad& load, std::type_index kind, std::string_view name, bool isLabel,
                      Test isWanted);
};

}  // namespace engine
