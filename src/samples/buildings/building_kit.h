#pragma once

#include <string>
#include <string_view>

#include "engine/animation/animator.h"
#include "engine/graphics/assets/material.h"
#include "engine/physics/collider.h"

namespace game {

// What the components of buildings have in common.

/// Of the object that carries the `TaggedSceneSettings`.
inline constexpr std::string_view settingsTag = "SceneSettings";
inline constexpr std::string_view playerTag = "Player";
inline constexpr std::string_view cameraTag = "MainCamera";

/// Whether it was the player who came or left, by his tag.
bool IsPlayer(const engine::Component& other);
/// By his collider. An object with several colliders is known by its first.
bool IsPlayer(const engine::Collider& other, const engine::Ref<engine::Collider>& player);

/// What shows a zone to who builds the scene, nobody has to see in the game.
void HideRenderer(const engine::Component& zone);

/// A new object at its parent's place, unturned and of its size.
engine::Ref<engine::GameObject> AddChild(const engine::Ref<engine::GameObject>& parent,
                                         std::string name);

// These leave alone what was destroyed.

/// Switches an object on or off.
void Show(const engine::Ref<engine::GameObject>& object, bool isShown);
/// Switches an object on that is off, and off when it is on.
void Flip(const engine::Ref<engine::GameObject>& object);
/// Gives a thing another material.
void Paint(const engine::Ref<engine::GameObject>& thing,
           const engine::Ref<engine::Material>& material);

/// Animators of doors have a flag, `state`, and a trigger, `change`, which is fired after each
/// change of the flag.
bool StateOf(const engine::Animator& door);
void ChangeState(engine::Animator& door, bool state);

/// How much of a movement is over. One without a duration is over at once.
float ShareOf(float elapsed, float duration);
/// The shorter way from one angle to the other, in degrees.
float TurnBetween(float from, float to);
/// About the same axis; the smaller `share`, the shorter.
engine::Quaternion PartOfTurn(const engine::Quaternion& turn, float share);

}  // namespace game
