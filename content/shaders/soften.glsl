// Mixes neighbours, as if the picture had only so many pixels.
#include "include/image_effect.glsl"

uniform float pictureWidth = 640.0;
uniform float pictureHeight = 360.0;

#ifndef VERTEX
void main() {
    vec2 step = 0.5 / vec2(pictureWidth, pictureHeight);
    pixel = 0.25 * (texture(mainTexture, uv + step) + texture(mainTexture, uv - step) +
                    texture(mainTexture, uv + vec2(step.x, -step.y)) + texture(mainTexture, uv - vec2(step.x, -step.y)));
}
#endif
