// Seen through a pane: its grains bend the light each in its own way, or its flutes all alike.
#include "include/effect_controls.glsl"

#ifndef VERTEX
uniform float distortion = 0.065;
uniform float grains = 85.0;
uniform float strength = 1.0;

vec4 Through(float side) {
    float aspect = Size().x / Size().y;
    vec2 place = uv * vec2(aspect, 1.0) * grains;
    vec2 bend;
    if (optionSwitch != 0) {
        bend = vec2(fract(place.x * 0.4) - 0.5 + 0.12 * side, 0.0);
    } else {
        // The face of a small hill bends all light behind it the same way, as a lens does.
        bend = 0.22 * NoiseSlope(0.5 * place) + 0.1 * side * (vec2(Random(place), Random(place + 9.0)) - 0.5);
    }
    return At(uv + strength * distortion * bend / vec2(aspect, 1.0));
}

void main() {
    // Four looks make it soft.
    Show(0.25 * (Through(-0.75) + Through(-0.25) + Through(0.25) + Through(0.75)));
}
#endif
