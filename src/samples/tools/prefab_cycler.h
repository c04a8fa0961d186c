#pragma once

#include <vector>

#include "engine/object/behaviour.h"

namespace game {

/// Shows one of several prefabs at a time.
class PrefabStand {
public:
    std::vector<engine::Ref<engine::GameObject>> prefabs;
    int index = 0;
    /// The shown one; null without prefabs.
    engine::Ref<engine::GameObject> current;

protected:
    /// Goes on by `step`, and puts a new one in the place of what was shown.
    void ShowNext(int step);
};

/// Goes to the previous one by A and to the next one by D: once for each press, and while one of
/// the two keys is held, the other does nothing.
class KeyPrefabCycler : public engine::Behaviour, public PrefabStand {
public:
    static void Describe(engine::Type<KeyPrefabCycler>& type);

private:
    void Start() { ShowNext(0); }
    void Update();
    void Disable() { keyLatched_ = false; }

    bool keyLatched_ = false;
};

}  // namespace game
