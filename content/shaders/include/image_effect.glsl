// An effect over a whole picture. It works on light: linear numbers without an upper end, multiplied
// by the alpha. That one it keeps, or the pictures of other cameras below would vanish.
#include "include/full_screen.glsl"
#include "include/tone.glsl"

#ifndef VERTEX
uniform sampler2D mainTexture;
#endif
