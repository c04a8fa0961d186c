// Darkens the image towards its edges.
#include "include/effect_controls.glsl"

#ifndef VERTEX
uniform float innerRadius = 0.1;

void main() {
    vec4 light = texture(mainTexture, uv);
    float dark = smoothstep(innerRadius, innerRadius + 0.62, length(uv - 0.5));
    Show(vec4(light.rgb * (1.0 - 0.97 * dark), light.a));
}
#endif
