#pragma once

#include "engine/gui/gui.h"
#include "samples/tools/prefab_cycler.h"

namespace game {

/// Shows one prefab at a time in its own place, with two buttons to go through them. What is shown
/// begins anew again and again.
class PrefabBrowserGui : public engine::GUIBehaviour, public PrefabStand {
public:
    PrefabBrowserGui();

    void Change(int step);

    static void Describe(engine::Type<PrefabBrowserGui>& type);

protected:
    void OnGUI() override;

private:
    void Start() { Change(0); }

    engine::GUIStyle captionStyle_;
};

/// Switches its object and all below it off and on at once, at the start and then every `period`
/// seconds: effects that play once play again.
class ChildRestarter : public engine::Behaviour {
public:
    float period = 3.0f;

    void Restart();

    static void Describe(engine::Type<ChildRestarter>& type);

private:
    void Start() { InvokeRepeating("Restart", 0.0f, period); }
};

}  // namespace game
