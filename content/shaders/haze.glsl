// What hangs in the air and can be seen through: smoke, flakes. Fog lies over it as over all else.
#include "include/picture.glsl"
#pragma blend alpha
#pragma cull off

uniform vec4 color = vec4(1.0);
uniform sampler2D mainTexture;
uniform float ground = 0.0;      // how high the ground is there
uniform float groundFade = 0.4;  // from there up to this height it appears

#ifndef VERTEX
void main() {
    vec4 shown = ToLight(color * tint * texture(mainTexture, uv));
    pixel = vec4(WithFog(shown.rgb), shown.a * smoothstep(0.0, groundFade, position.y - ground));
}
#endif
