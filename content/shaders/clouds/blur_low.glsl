// Soft clouds for little.
#define REACH 2
#include "include/cloud_blur.glsl"
