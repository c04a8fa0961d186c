#include "samples/exhibits/trigger_door.h"

#include "engine/audio/audio_source.h"
#include "engine/object/describe.h"
#include "engine/physics/contacts.h"
#include "samples/buildings/building_kit.h"

namespace game {

namespace {

/// Opens or closes a wing of the door. If a wing is told to close while it is still opening, it
/// first jumps to its open position.
void Swing(engine::Animation& wing, bool opens) {
    engine::AnimationState* state = wing.clip ? wing[wing.clip->name()] : nullptr;
    if (!state) return;
    state->speed = opens ? 1.0f : -1.0f;
    if (!opens) state->time = state->length();
    wing.Play();
}

void Swing(const engine::Component& door,
           std::initializer_list<engine::Ref<engine::Animation>> wings,
           const engine::Collider& guest, bool opens) {
    if (!IsPlayer(guest)) return;
    if (auto source = door.GetComponent<engine::AudioSource>()) source->Play();
    for (const auto& wing : wings) Swing(*wing, opens);
}

}  // namespace

void TriggerDoor::Enter(engine::Collider& other) { Swing(*this, {animation}, other, true); }
void TriggerDoor::Exit(engine::Collider& other) { Swing(*this, {animation}, other, false); }

void TriggerDoor::Describe(engine::Type<TriggerDoor>& type) {
    type.Base<Behaviour>();
    type.Field("animation", &TriggerDoor::animation);
    type.On<engine::TriggerEnterCallback>(&TriggerDoor::Enter);
    type.On<engine::TriggerExitCallback>(&TriggerDoor::Exit);
}

void TwinTriggerDoor::Enter(engine::Collider& other) { Swing(*this, {first, second}, other, true); }
void TwinTriggerDoor::Exit(engine::Collider& other) { Swing(*this, {first, second}, other, false); }

void TwinTriggerDoor::Describe(engine::Type<TwinTriggerDoor>& type) {
    type.Base<Behaviour>();
    type.Field("first", &TwinTriggerDoor::first);
    type.Field("second", &TwinTriggerDoor::second);
    type.On<engine::TriggerEnterCallback>(&TwinTriggerDoor::Enter);
    type.On<engine::TriggerExitCallback>(&TwinTriggerDoor::Exit);
}

}  // namespace game
