#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/behaviour.h"

namespace engine {

/// Runs coroutines, and methods that are to be called later. Behind `State`; behaviours use it.
class Scheduler {
public:
    Scheduler();
    ~Scheduler();

    RunningCoroutine Start(Behaviour& owner, Coroutine coroutine);
    void Stop(RunningCoroutine coroutine);
    void StopAll(const Behaviour& owner);
    bool IsRunning(RunningCoroutine coroutine) const;

    /// An unknown method is an error. A period of 0 calls once.
    void Invoke(Behaviour& owner, std::string_view method, float delay, float period);
    void CancelInvoke(const Behaviour& owner, std::string_view method);

    /// After the updates: goes on with what is due.
    void Run();
    /// After drawing: goes on with what waits for the end of the frame.
    void RunEndOfFrame();
    /// Frees what coroutines hold that are over.
    void RemoveEnded();

private:
    struct Routine;
    struct Call {
        Ref<Behaviour> owner;
        const TypeInfo::Method* method;
        double time;
        float period;
    };

    /// Null when it has ended.
    Routine* Find(RunningCoroutine coroutine) const;
    static bool IsDue(Routine& routine, bool endOfFrame);
    void Resume(Routine& routine);
    void RunRoutines(bool endOfFrame);
    void RunCalls();

    /// In the order of their start, so sorted by id.
    std::vector<std::unique_ptr<Routine>> routines_;
    std::vector<Call> calls_;
    uint64_t lastId_ = 0;
};

}  // namespace engine
