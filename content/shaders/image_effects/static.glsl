// Blends the image with the noise of a television without a signal.
#include "include/effect_controls.glsl"

#ifndef VERTEX
uniform float patternX = 127.1;
uniform float patternScale = 43758.546875;
uniform float patternY = 311.7;
uniform float strength = 1.0;
uniform float grainSize = 1.0;
uniform float bands = 0.02;
uniform float share = 0.5;
uniform float lightest = 1.0;
uniform float contrast = 1.0;
uniform float flicker = 0.0;
uniform float clock = 0.0;

void main() {
    vec4 light = texture(mainTexture, uv);
    vec2 grain = floor(gl_FragCoord.xy / max(2.0 * grainSize, 1.0));
    grain += 61.0 * floor(fract(clock / 8.0) * 240.0);
    float noise = fract(sin(dot(mod(grain, 1013.0) * 0.01, vec2(patternX, patternY))) * patternScale);
    float band = 0.5 + 0.5 * sin(6.2832 * (uv.y * 1.3 + clock * 0.4));
    float snow = lightest * (0.45 + contrast * (noise - 0.5)) + 2.0 * bands * band + 0.25 * flicker;
    Show(LightOf(mix(ColorOf(light), vec3(clamp(snow, 0.0, 1.0)), share * strength), light.a));
}
#endif
