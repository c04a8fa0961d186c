// Unlit text with a soft dark edge around each letter, for texts over pieces and places. It needs no
// dark background, which would hide what is behind the text.
#define OWN_VERTEX
#include "include/picture.glsl"
#include "include/letter.glsl"

uniform vec4 edgeColor = vec4(0.016, 0.027, 0.047, 0.9);

#ifndef VERTEX
void main() {
    vec4 letter = Letter();
    // The distance field rises to 0.5 at the letter's edge.
    float edge = edgeColor.a * color.a * tint.a * smoothstep(0.0, 0.4, texture(mainTexture, uv).a);
    float alpha = mix(edge, 1.0, letter.a);
    vec3 mixed = mix(edgeColor.rgb * edge, letter.rgb, letter.a) / max(alpha, 0.001);
    pixel = ToLight(vec4(mixed, alpha));
}
#endif
