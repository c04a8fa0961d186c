#pragma once

#include <array>

namespace game {

// What these effects look up by name: properties of `content/shaders/effect.glsl`, and things of a
// scene.

/// How far an effect is eaten away: 0 shows all of it, 1 nothing.
inline constexpr const char* dissolveProperty = "dissolve";
/// The part of a sheet that comes next, scale and offset, and how far it is blended in.
inline constexpr const char* nextFrameAreaProperty = "nextFrameArea";
inline constexpr const char* frameBlendProperty = "frameBlend";
/// What gives an effect its color.
inline constexpr std::array tintProperties{"color", "glowColor", "edgeColor"};

/// Beams lie in a layer that rays pass through, and so do their own.
inline constexpr const char* beamLayer = "IgnoreRaycast";

/// The text that tells which projectile is chosen.
inline constexpr const char* projectileLabel = "Projectile Name";

}  // namespace game
