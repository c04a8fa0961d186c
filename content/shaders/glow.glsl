// Adds light to what stands behind: sparks, flames, beams.
#include "include/picture.glsl"
#pragma blend add
#pragma cull off

uniform vec4 color = vec4(1.0);
uniform sampler2D mainTexture;
uniform vec4 mainTextureArea = vec4(1.0, 1.0, 0.0, 0.0);  // scale, offset
uniform float brightness = 1.0;  // from about 1 on it blooms

#ifndef VERTEX
void main() {
    vec4 own = texture(mainTexture, uv * mainTextureArea.xy + mainTextureArea.zw);
    pixel = ToLight(color * tint * own) * vec4(vec3(brightness), 1.0);
}
#endif
