#pragma once

#include <SDL.h>

#include <memory>

namespace engine {

class Texture2D;

/// An image in SDL's format, for mouse pointers and window icons; null if memory has run out.
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

/// Creates a transparent image of this size in pixels.
Surface MakeSurface(int width, int height);
/// Copies a texture into a new image.
Surface MakeSurface(const Texture2D& texture);

}  // namespace engine
