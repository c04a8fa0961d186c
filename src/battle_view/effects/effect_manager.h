#pragma once

#include <string_view>
#include <vector>

#include "core/singleton.h"
#include "engine/base/ordered_map.h"
#include "engine/math/guid.h"

namespace engine {
class ParticleSystem;
}

namespace game {

/// Plays effects: prefabs with particles, by the keys of their assets. Each goes by itself when its
/// particles have; one that loops has to be stopped first.
class EffectManager : public Singleton<EffectManager> {
public:
    /// The effect moves with its parent, and cameras show it with the parent's layer. Gives the
    /// handle by which it can be stopped; an empty one when there is no such effect.
    static engine::Guid Play(std::string_view key, const engine::Ref<engine::Transform>& parent);

    /// What becomes of the particles that are there when an effect is stopped.
    enum class Rest {
        /// They fade with the parent.
        Stay,
        /// They fade where they are, even if the parent goes.
        StayBehind,
        Vanish,
    };

    // An effect that is gone, or never was there, is no error.

    static void Stop(const engine::Guid& effect, Rest rest);
    /// It goes on where it is now, whatever its parent does.
    static void ReparentToManager(const engine::Guid& effect);
    static bool IsLive(const engine::Guid& effect);

    /// All stand still, and go on.
    static void SetPaused(bool isPaused);
    /// At once.
    static void DestroyAll();

    static void Describe(engine::Type<EffectManager>& type);

private:
    struct LiveEffect {
        engine::Ref<engine::GameObject> instance;
        std::vector<engine::Ref<engine::ParticleSystem>> systems;
        /// Until the last of them has emitted all.
        float duration = 0.0f;
        bool loops = false;
        bool isPlaying = true;
        /// In seconds, since it began or was stopped.
        float elapsed = 0.0f;

        bool HasParticles() const;
        void Stop();
    };

    void Update();
    static LiveEffect* Find(const engine::Guid& effect);

    engine::OrderedMap<engine::Guid, LiveEffect> effects_;
    bool isPaused_ = false;
};

}  // namespace game
