// Shows random blocks of the image in the wrong place, in wrong colors, or from an earlier frame.
#include "include/effect_controls.glsl"

#ifndef VERTEX
uniform sampler2D noiseTexture;
uniform sampler2D historyTexture;
uniform float strength = 1.0;
uniform float displacement = 1.0;

void main() {
    vec4 noise = texture(noiseTexture, uv);
    vec4 light = texture(mainTexture, uv);
    float broken = 0.16 * strength;
    if (noise.a < 2.0 * broken) {
        light = texture(mainTexture, uv + displacement * 0.16 * (noise.xy - 0.5));
    }
    if (noise.b < broken) light.rgb = light.gbr;
    vec4 before = texture(historyTexture, uv + displacement * 0.02 * (noise.yx - 0.5));
    // `before` has an alpha of 0 until an earlier frame has been stored.
    if (noise.r < 2.0 * broken && before.a > 0.0) light.rgb = before.rgb;
    Show(light);
}
#endif
