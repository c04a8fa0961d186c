// Additive light in two colors: `firstHue` in the middle and `secondHue` around it. Both can be set
// globally for all materials, as the component `GlobalHueSliders` does.
#include "include/picture.glsl"
#pragma blend add
#pragma cull off

uniform vec4 firstHue = vec4(1.0);
uniform vec4 secondHue = vec4(1.0);
uniform sampler2D mainTexture;
uniform float brightness = 1.0;

#ifndef VERTEX
void main() {
    float own = texture(mainTexture, uv).a;
    vec4 hue = mix(secondHue, firstHue, smoothstep(0.35, 0.75, own));
    pixel = ToLight(hue * tint * vec4(1.0, 1.0, 1.0, own)) * vec4(vec3(brightness), 1.0);
}
#endif
