// Soft clouds without steps.
#define REACH 7
#include "include/cloud_blur.glsl"
