// Which way things face (0 to 1 for -1 to 1), and how far they are away as a share of `farPlane`.
#include "include/picture.glsl"

uniform float farPlane = 1000.0;

#ifndef VERTEX
void main() {
    vec3 face = normalize(gl_FrontFacing ? normal : -normal);
    pixel = vec4(face * 0.5 + 0.5, distance(position, cameraPosition.xyz) / farPlane);
}
#endif
