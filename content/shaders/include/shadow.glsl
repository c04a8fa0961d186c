// Draws objects into a shadow map, which stores only their depth.
#include "include/picture.glsl"

#ifndef VERTEX
void main() { pixel = vec4(0.0); }
#endif
