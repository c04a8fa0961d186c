#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/object/ref.h"

namespace engine {
class AudioClip;
}

namespace game {

/// Sounds that many may ask for at once. Whoever wants one raises its request, and the next tick
/// plays it, once for all. Whoever drives a scene ticks the queue once a frame, and resets it when
/// the scene begins and ends.
class SfxRequestQueue {
public:
    // A character moves.
    static bool get_Request0() { return Requests()[0]; }
    static void set_Request0(bool raised) { Requests()[0] = raised; }
    // A character reaches a new level.
    static bool get_Request1() { return Requests()[1]; }
    static void set_Request1(bool raised) { Requests()[1] = raised; }
    // A window opens.
    static bool get_Request2() { return Requests()[2]; }
    static void set_Request2(bool raised) { Requests()[2] = raised; }
    // A window closes.
    static bool get_Request3() { return Requests()[3]; }
    static void set_Request3(bool raised) { Requests()[3] = raised; }
    // A volume was changed.
    static bool get_Request4() { return Requests()[4]; }
    static void set_Request4(bool raised) { Requests()[4] = raised; }
    // A unit changes its phase.
    static bool get_Request5() { return Requests()[5]; }
    static void set_Request5(bool raised) { Requests()[5] = raised; }

    /// A cursor moves. It sounds every 0.1 seconds at most; a request between is dropped.
    static bool get_RepeatRequest();
    static void set_RepeatRequest(bool raised);

    /// One more sound, by the key of its asset. Empty for none.
    static const std::string& get_KeyRequest();
    static void set_KeyRequest(std::string key);

    /// Asked for more than once in a frame, these play twice, one over the other.
    static void AddKeyRequest(const std::string& key);
    static void AddEntryRequest(const engine::Ref<engine::AudioClip>& sound);

    // Sounds that go on for as long as somebody holds them. Each new holder starts them over.

    /// By the way in which a unit winds up, 0 to 20; most of them are silent.
    static void AcquireLoopSlot(int windUp);
    static void ReleaseLoop(int windUp);
    /// By the key of an asset. The last holder may let it fade out.
    static void AcquireKeyLoop(const std::string& key);
    static void ReleaseKeyLoop(const std::string& key, float fade = 0.0f);

    static void Tick();
    /// Drops all requests and ends all loops.
    static void Reset();
    /// The same, for a scene that begins.
    static bool Init();

    // The steps of a tick.

    static void Flush();
    static void PlayCountedRequests();
    static void StepRepeatTimer();
    static void RestartDeadLoops();
    static void RestartDeadKeyLoops();

    // The steps of a reset.

    static void ResetRequests();
    static void ClearCountedRequests();
    static void ClearRepeatTimer();
    static void StopAllLoopSlots();
    static void StopAllKeyLoops();

private:
    static std::array<bool, 6>& Requests();
};

}  // namespace game
