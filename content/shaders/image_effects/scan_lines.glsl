// Draws moving dark lines over the image: horizontal ones, or vertical ones with `optionSwitch`.
#include "include/effect_controls.glsl"

#ifndef VERTEX
uniform float strength = 1.5;
uniform float lineWidth = 4.0;
uniform float speed = 0.2;

void main() {
    vec4 light = texture(mainTexture, uv);
    float along = optionSwitch != 0 ? gl_FragCoord.x : gl_FragCoord.y;
    float wave = 0.5 + 0.5 * cos(6.2832 * (0.5 * along / max(lineWidth, 1.0) + time * speed));
    Show(vec4(light.rgb * max(1.0 - 0.5 * strength * wave, 0.0), light.a));
}
#endif
