#pragma once

#include <vector>

#include "engine/animation/animator.h"
#include "samples/buildings/interaction_zone.h"

namespace game {

/// What the player does in the `InteractionZone` beside it: by the interaction key, or by coming.
class ZoneAction : public engine::Behaviour {
public:
    /// Also on when the zone says so.
    bool activateOnEnter = false;

    static void Describe(engine::Type<ZoneAction>& type);

protected:
    void Start();

    bool isInside() const { return zone_->trigger->playerInside(); }
    bool hasLeft() const { return zone_->trigger->playerLeft(); }
    bool isKeyDown() const { return engine::Input::GetKeyDown(settings_->interactKey); }

    engine::Ref<InteractionZone> zone_;
    engine::Ref<TaggedSceneSettings> settings_;
    /// The action was done since he came.
    bool handled_ = false;
};

/// Opens and closes a door that an animator moves. One that opens by itself and closes behind the
/// player is open while its `state` is off, any other one while it is on.
class ZoneAnimatorToggle : public ZoneAction {
public:
    engine::Ref<engine::Animator> animator;

    static void Describe(engine::Type<ZoneAnimatorToggle>& type);

private:
    void Update();
};

/// Changes things, and back the next time: once when the player comes, if that is asked for, and
/// with every press.
class ZoneToggle : public ZoneAction {
public:
    static void Describe(engine::Type<ZoneToggle>& type);

private:
    void Update();
    virtual void Toggle() = 0;
};

struct ZoneObjectEntry {
    engine::Ref<engine::GameObject> target;

    static void Describe(engine::Type<ZoneObjectEntry>& type);
};

/// Switches objects on that are off, and off that are on.
class ZoneObjectToggle : public ZoneToggle {
public:
    std::vector<ZoneObjectEntry> objects;

    static void Describe(engine::Type<ZoneObjectToggle>& type);

private:
    void Toggle() override;
};

struct ZoneMaterialEntry {
    engine::Ref<engine::GameObject> target;
    engine::Ref<engine::Material> alternateMaterial;
    /// The target's own, from the start on.
    engine::Ref<engine::Material> savedMaterial;

    static void Describe(engine::Type<ZoneMaterialEntry>& type);
};

/// Gives things other materials, and theirs back.
class ZoneMaterialSwap : public ZoneToggle {
public:
    std::vector<ZoneMaterialEntry> entries;
    /// All get `sharedMaterial` in place of their own alternate one.
    bool useSharedMaterial = false;
    engine::Ref<engine::Material> sharedMaterial;

    static void Describe(engine::Type<ZoneMaterialSwap>& type);

private:
    void Start();
    void Toggle() override;

    bool swapped_ = false;
};

/// How a part stands at the end, seen from where it stands at the start.
struct ZoneTweenEntry {
    engine::Ref<engine::GameObject> target;
    engine::Vector3 positionOffset;
    engine::Quaternion rotation{0.0f, 0.0f, 0.0f, 100.0f};
    bool animateScale = false;
    engine::Vector3 targetScale = engine::Vector3::one;

    static void Describe(engine::Type<ZoneTweenEntry>& type);
};

/// Moves, turns and scales parts to their end and back, as a sliding door. Whoever leaves before it
/// is open, or comes while it closes, has it turn back once it has arrived.
class ZoneTransformTween : public ZoneAction {
public:
    std::vector<ZoneTweenEntry> entries;
    float duration = 0.0f;
    /// Where the parts are: in the scene, where they begin.
    bool atEnd = false;

    static void Describe(engine::Type<ZoneTransformTween>& type);

private:
    struct Base {
        engine::Vector3 position;
        engine::Vector3 scale;
    };

    void Start();
    void Update();
    /// From one end to the other, after the run that lasts. A second run that waits would undo the
    /// first, so that neither takes place.
    void AskForRun();
    void Advance();
    void Show(float progress) const;

    /// Of each entry's target at the start.
    std::vector<Base> bases_;
    bool playing_ = false;
    bool runWaits_ = false;
    float elapsed_ = 0.0f;
};

}  // namespace game
