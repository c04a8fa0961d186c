// Draws the depth of what casts shadows.
#include "include/picture.glsl"

#ifndef VERTEX
void main() { pixel = vec4(0.0); }
#endif
