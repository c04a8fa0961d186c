// Text that is lit by the lights of the scene, like the sign on which it is written.
#define OWN_VERTEX
#include "include/lighting.glsl"
#include "include/letter.glsl"

#ifndef VERTEX
void main() {
    vec4 letter = ToLight(Letter());
    pixel = vec4(WithFog(Lit(letter.rgb, 0.3, 0.0)), letter.a);
}
#endif
