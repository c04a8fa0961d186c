// Unlit text.
#define OWN_VERTEX
#include "include/picture.glsl"
#include "include/letter.glsl"

#ifndef VERTEX
void main() { pixel = ToLight(Letter()); }
#endif
