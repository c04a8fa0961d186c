#pragma once

#include <string>

namespace game {

// Texts that name assets, empty for none. Their type tells what they lead to, and under which label
// `content/keys.yaml` lists it.

/// Sprites: `icons`, `portraits`, and `pictures` of help, story and credits.
using IconKey = std::string;
using PortraitKey = std::string;
using PictureKey = std::string;
/// Prefabs: `pieces` of the board, and `effects`.
using PieceKey = std::string;
using EffectKey = std::string;
/// Clips: `effects` and `music`.
using SoundKey = std::string;
using MusicKey = std::string;
/// A file of `content/scenes`, without any label.
using SceneName = std::string;

}  // namespace game
