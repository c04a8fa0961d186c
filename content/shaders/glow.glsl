// Adds light to what stands behind: sparks, flames, beams.
#include "include/picture.glsl"
#pragma blend add
#pragma cull off

uniform vec4 color = vec4(1.0);
uniform sampler2D mainTexture;
uniform vec4 mainTextureArea = vec4(1.0, 1.0, 0.0, 0.0);  // scale, offset
uniform float brightness = 1.0;  // from about 1 on it blooms
uniform float strength = 1.0;    // how much of its light it has just now
uniform float ground = 0.0;      // how high the ground is there
uniform float groundFade = 0.0;  // from there up to this height it appears; 0: everywhere

#ifndef VERTEX
void main() {
    vec4 own = texture(mainTexture, uv * mainTextureArea.xy + mainTextureArea.zw);
    pixel = ToLight(color * tint * own) * vec4(vec3(brightness * strength), 1.0);
    if (groundFade > 0.0) pixel.a *= smoothstep(0.0, groundFade, position.y - ground);
}
#endif
