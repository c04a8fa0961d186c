// Leaves nothing behind.
#include "include/picture.glsl"
#pragma cull off

#ifndef VERTEX
void main() { pixel = vec4(0.0); }
#endif
