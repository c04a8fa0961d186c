#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>

#include "engine/math/vector.h"

namespace engine {

/// What the player program's command line asks for. An empty name stands for none.
struct PlayerOptions {
    std::string scene;
    std::optional<Vector2Int> size;
    bool headless = false;
    std::optional<int> frames;
    std::string shot;
    std::optional<int64_t> seed;
    std::string input;
    /// The player wants to read `playerOptionsText`, and nothing else.
    bool help = false;
};

/// What options there are, a line each.
extern const char* const playerOptionsText;

/// `arguments` are those after the program's name. What is wrong with them is an `Error`, which
/// also tells all options.
PlayerOptions ReadPlayerOptions(std::span<const char* const> arguments);

}  // namespace engine
