// Reduces the image to a few colors. With `optionSwitch`, patterns of dots imitate the colors in
// between.
#include "include/effect_controls.glsl"

#ifndef VERTEX
uniform float contrast = 1.0;
uniform float steps = 16.0;

void main() {
    vec4 light = texture(mainTexture, uv);
    vec3 color = clamp((ColorOf(light) - 0.25) * contrast + 0.25, 0.0, 1.0);
    float limit = 0.5;
    if (optionSwitch != 0) {
        vec2 dot_ = abs(fract(mat2(0.7, 0.7, -0.7, 0.7) * gl_FragCoord.xy / 5.0) - 0.5);
        limit = clamp(length(dot_) * 1.6, 0.02, 0.98);
    }
    color = floor(color * max(steps, 1.0) + limit) / max(steps, 1.0);
    Show(LightOf(min(color, 1.0), light.a));
}
#endif
