// Letters of fonts that keep them as bitmaps, in their own colors.
#define OWN_VERTEX
#include "include/picture.glsl"
#include "include/letter.glsl"

#ifndef VERTEX
void main() {
    vec4 letter = color * tint;
    pixel = ToLight(vec4(letter.rgb, letter.a * texture(mainTexture, uv).a));
}
#endif
