// Colors fade.
#include "include/image_effect.glsl"

#ifndef VERTEX
uniform float greyness = 0.0;

void main() {
    pixel = texture(mainTexture, uv);
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.2126, 0.7152, 0.0722))), clamp(greyness, 0.0, 1.0));
}
#endif
