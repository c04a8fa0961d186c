// Soft clouds.
#define REACH 4
#include "include/cloud_blur.glsl"
