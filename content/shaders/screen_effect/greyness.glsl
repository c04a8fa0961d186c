// Fades the image's colors to grey.
#include "include/image_effect.glsl"

#ifndef VERTEX
uniform float greyness = 0.0;

void main() {
    pixel = texture(mainTexture, uv);
    pixel.rgb = mix(pixel.rgb, GreyOf(pixel.rgb), clamp(greyness, 0.0, 1.0));
}
#endif
