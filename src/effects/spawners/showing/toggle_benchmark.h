#pragma once

#include <string>
#include <vector>

#include "engine/gui/gui.h"
#include "engine/object/coroutine.h"

namespace game {

/// Measures what a component costs in a frame: switches it on and off many times, in a random
/// order, and compares how long frames take. A button starts it, once; what is cut short can begin
/// anew.
class ToggleBenchmark : public engine::GUIBehaviour {
public:
    engine::Ref<engine::Behaviour> subject;
    int framesPerSample = 10;
    /// So many with it on, and as many with it off.
    int samplesPerState = 40;

    /// What the label shows: how far it is, and in the end what half of all differences, and nine
    /// of ten, don't exceed.
    std::string resultText = "Not measured yet";

    /// Samples in milliseconds a frame, as many in both lists.
    struct Differences {
        float median = 0.0f;
        float p90 = 0.0f;
    };
    static Differences Compare(std::vector<float> timesOn, std::vector<float> timesOff);

    static void Describe(engine::Type<ToggleBenchmark>& type);

private:
    void OnGUI() override;
    void OnDisable();
    engine::Coroutine RunBenchmark();
    engine::Coroutine WaitFrames(int frames);

    enum class State { Ready, Measuring, Done };
    State state_ = State::Ready;
};

}  // namespace game
