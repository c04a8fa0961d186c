// Fills a part of the screen with a smaller picture.
#include "include/full_screen.glsl"

#ifndef VERTEX
uniform sampler2D colors;  // multiplied by their alpha

void main() {
    vec4 color = texture(colors, uv);
    pixel = vec4(color.rgb / max(color.a, 1.0 / 255.0), color.a);
}
#endif
