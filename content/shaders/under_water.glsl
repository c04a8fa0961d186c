// Underwater view: waves distort the image, and `vignette` darkens the edges of the image.
#include "include/image_effect.glsl"

uniform sampler2D pattern;  // the distortion is strong where this is bright
uniform float waveLength = 1.0;
uniform float waveHeight = 1.0;
uniform float waveSpeed = 1.0;
uniform float vignette = 0.0;
uniform float darkness = 0.0;
uniform vec4 tintColor = vec4(0.0);
uniform float time = 0.0;

#ifndef VERTEX
void main() {
    vec2 phase = uv * vec2(14.0, 20.0) / waveLength + waveSpeed * time * vec2(1.3, 1.9);
    float height = 0.005 * waveHeight * texture(pattern, uv).r;
    vec4 light = texture(mainTexture, clamp(uv + height * vec2(sin(phase.y), cos(phase.x)), 0.0, 1.0));
    light.rgb = mix(light.rgb, FromScreen(tintColor.rgb) * light.a, tintColor.a);
    vec2 away = 2.0 * uv - 1.0;
    float shade = 1.0 - vignette * smoothstep(0.3, 1.8, dot(away, away));
    pixel = vec4(light.rgb * shade * (1.0 - darkness), light.a);
}
#endif
