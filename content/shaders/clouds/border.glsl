// Outputs transparent black, with which `SecondCameraEffect` clears the border of the clouds'
// image.
#include "include/picture.glsl"
#pragma cull off

#ifndef VERTEX
void main() { pixel = vec4(0.0); }
#endif
