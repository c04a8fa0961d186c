#pragma once

#include <string>
#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/object/behaviour.h"

namespace game {

/// What a pool calls on an object that it hands out or takes back, and on all below that.
inline constexpr const char* spawnedMessage = "OnSpawned";
inline constexpr const char* despawnedMessage = "OnDespawned";

struct PooledPrefab {
    engine::Ref<engine::GameObject> prefab;
    /// So many are made ahead of use.
    int preloadCount = 0;
    /// More are made in use, until there are so many in all.
    int spawnLimit = 0;

    static void Describe(engine::Type<PooledPrefab>& type);
};

/// What a pool holds, and how.
struct EffectPoolDefinition {
    /// That of the pool which all weapons share.
    static constexpr const char* sharedPool = "effects";
    std::string name = sharedPool;

    /// Each stands here once.
    std::vector<PooledPrefab> prefabs;

    /// Makes them over several frames, so many in each; below 1 all in the first.
    bool preloadOverFrames = true;
    int preloadPerFrame = 5;
    /// Has that number follow the speed of the frames: it is scaled anew in each one, from what it
    /// was before. -1 then counts as 1.
    bool adaptPreloadRate = true;
    /// At which the number stays the same; 0 stands for 60.
    int targetFrameRate = 50;

    bool sendMessages = true;
    std::string spawnMessage = spawnedMessage;
    std::string despawnMessage = despawnedMessage;

    /// Those at rest lie below one object a prefab, to which they return; otherwise each stays
    /// where it was last.
    bool createPrefabParents = true;
    bool reparentOnDespawn = true;

    static void Describe(engine::Type<EffectPoolDefinition>& type);
};

/// Hands out effects that are made once and used over and over. They are switched off while nobody
/// uses them, and return themselves, by `Despawn`.
class EffectPool : public engine::Behaviour {
public:
    /// Comes once, before all others.
    void Initialise(EffectPoolDefinition definition);

    /// An instance that now runs there, below `parent` or at the root. Null when the pool doesn't
    /// hold the prefab, or all that there may be are in use.
    engine::Ref<engine::GameObject> SpawnAt(const engine::Ref<engine::GameObject>& prefab,
                                            const engine::Vector3& position,
                                            const engine::Quaternion& rotation,
                                            const engine::Ref<engine::Transform>& parent = nullptr);
    /// Spawns one with an `AudioSource`, which gets the clip and keeps its rotation.
    engine::Ref<engine::GameObject> Spawn(const engine::Ref<engine::GameObject>& prefab,
                                          const engine::Ref<engine::AudioClip>& clip,
                                          const engine::Vector3& position,
                                          const engine::Ref<engine::Transform>& parent = nullptr);

    /// Takes an instance back. False when it isn't out, or belongs to another pool.
    bool Despawn(const engine::Ref<engine::GameObject>& instance);
    /// Takes back an instance of this prefab, and doesn't tell it.
    bool Despawn(const engine::Ref<engine::GameObject>& instance,
                 const engine::Ref<engine::GameObject>& prefab);

    bool Contains(const engine::Ref<engine::GameObject>& prefab) const {
        return IndexOf(prefab) >= 0;
    }
    /// Among those of the definition; -1 for another one.
    int IndexOf(const engine::Ref<engine::GameObject>& prefab) const;
    int prefabCount() const { return static_cast<int>(definition_.prefabs.size()); }

    const std::string& poolName() const { return definition_.name; }
    /// All instances, in use or not.
    int createdCount() const;
    /// How often there was none left: the prefab's limit is too low.
    int refusedCount() const { return refusedCount_; }
    bool isPreloading() const { return preloadPending_; }

    static void Describe(engine::Type<EffectPool>& type);

private:
    /// The instances of one prefab.
    struct Shelf {
        PooledPrefab kind;
        engine::Ref<engine::Transform> parent;
        std::vector<engine::Ref<engine::GameObject>> inactive;
        std::vector<engine::Ref<engine::GameObject>> active;

        int createdCount() const { return static_cast<int>(inactive.size() + active.size()); }
    };

    void Update();
    void RescaleBudget();
    /// Makes so many at most; below 1 all.
    void PreloadStep(int budget);
    static void CreateInstance(Shelf& shelf);

    /// Null when the pool doesn't hold the prefab.
    Shelf* Find(const engine::Ref<engine::GameObject>& prefab);
    engine::Ref<engine::GameObject> HandOut(const engine::Ref<engine::GameObject>& prefab,
                                            const engine::Vector3& position,
                                            const engine::Quaternion* rotation,
                                            const engine::Ref<engine::Transform>& parent);
    bool TakeBack(Shelf& shelf, const engine::Ref<engine::GameObject>& instance);

    EffectPoolDefinition definition_;
    std::vector<Shelf> shelves_;
    bool preloadPending_ = false;
    int refusedCount_ = 0;
};

}  // namespace game
