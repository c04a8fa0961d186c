// Covers the whole image and tints its corners with the vertex colors.
#define OWN_VERTEX
#include "include/picture.glsl"
#pragma blend alpha
#pragma cull off

uniform float visibility = 1.0;

#ifdef VERTEX
void main() {
    position = vertexPosition;
    normal = vertexNormal;
    uv = vertexUv;
    uv2 = vertexUv2;
    tint = vertexColor;
    gl_Position = vec4(vertexPosition.xy, -0.99, 1.0);
}
#else
void main() {
    vec2 out_ = abs(2.0 * uv - 1.0);
    float edge = smoothstep(0.55, 1.45, length(out_));
    pixel = vec4(ToLight(tint).rgb, 0.8 * visibility * edge);
}
#endif
