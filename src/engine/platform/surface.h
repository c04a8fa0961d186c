#pragma once

#include <SDL.h>

#include <memory>

namespace engine {

class Texture2D;

/// What SDL takes for pointers and icons. Null when there is no memory for it.
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

Surface MakeSurface(int width, int height);
/// Shows the texture.
Surface MakeSurface(const Texture2D& texture);

}  // namespace engine
