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
    // Each plays the sound of its name.

    static bool get_CharacterDownRequest() { return Requests()[CharacterDown]; }
    static void set_CharacterDownRequest(bool raised) { Requests()[CharacterDown] = raised; }
    static bool get_LevelUpRequest() { return Requests()[LevelUp]; }
    static void set_LevelUpRequest(bool raised) { Requests()[LevelUp] = raised; }
    static bool get_DialogOpenRequest() { return Requests()[DialogOpen]; }
    static void set_DialogOpenRequest(bool raised) { Requests()[DialogOpen] = raised; }
    static bool get_DialogCloseRequest() { return Requests()[DialogClose]; }
    static void set_DialogCloseRequest(bool raised) { Requests()[DialogClose] = raised; }
    static bool get_SlotSelectRequest() { return Requests()[SlotSelect]; }
    static void set_SlotSelectRequest(bool raised) { Requests()[SlotSelect] = raised; }
    static bool get_UnitPhaseRequest() { return Requests()[UnitPhase]; }
    static void set_UnitPhaseRequest(bool raised) { Requests()[UnitPhase] = raised; }

    /// A cursor moves. It sounds every 0.1 seconds at most; a request between is dropped.
    static bool get_RepeatRequest();
    static void set_RepeatRequest(bool raised);

    /// One more sound, by the key of its asset. Empty for none.
    static const std::string& get_KeyRequest();
    static void set_KeyRequest(std::string key);

    /// No two blows or steps are alike: each is a little higher or lower. What is a tone of the
    /// music stays in tune.
    enum class Pitch { Exact, Varied };

    /// Asked for more than once in a frame, these play twice, one over the other.
    static void AddKeyRequest(const std::string& key, Pitch pitch = Pitch::Exact);
    static void AddEntryRequest(const engine::Ref<engine::AudioClip>& sound,
                                Pitch pitch = Pitch::Exact);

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
    /// Resets the queue for a scene that begins. Always true.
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
    enum Request {
        CharacterDown,
        LevelUp,
        DialogOpen,
        DialogClose,
        SlotSelect,
        UnitPhase,
        RequestCount,
    };
    using RaisedRequests = std::array<bool, RequestCount>;

    static RaisedRequests& Requests();
};

}  // namespace game
