// Draws a color over the whole image, or only along its edges.
#include "include/full_screen.glsl"

#ifndef VERTEX
uniform vec4 color;
uniform bool isEdge;

void main() {
    vec2 away = abs(uv * 2.0 - 1.0);
    // `edge` grows from 0 in the middle of the image to 1 at its edges. It is constant along
    // rectangles with rounded corners.
    float edge = pow(dot(pow(away, vec2(5.0)), vec2(1.0)), 1.0 / 5.0);
    pixel = vec4(color.rgb, color.a * (isEdge ? smoothstep(0.6, 1.15, edge) : 1.0));
}
#endif
