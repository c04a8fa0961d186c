// An effect over a whole picture. It works on light: linear numbers without an upper end, multiplied
// by the alpha. That one it keeps, or the pictures of other cameras below would vanish.
#include "include/full_screen.glsl"
#include "include/tone.glsl"

#ifndef VERTEX
uniform sampler2D mainTexture;

// Some effects are easier to tell in the colors that will be on the screen: 0 to 1, without alpha.
vec3 ColorOf(vec4 light) { return ToScreen(Bend(max(light.rgb, 0.0) / max(light.a, 1e-4))); }
vec4 LightOf(vec3 color, float alpha) { return vec4(Unbend(FromScreen(color)) * alpha, alpha); }

// Light without its color, as bright as before.
vec3 GreyOf(vec3 light) { return vec3(dot(light, vec3(0.2126, 0.7152, 0.0722))); }

// The mean of four places so far away, across the corners.
vec4 Soft(vec2 away) {
    return 0.25 * (texture(mainTexture, uv + away) + texture(mainTexture, uv - away) +
                   texture(mainTexture, uv + away * vec2(1.0, -1.0)) +
                   texture(mainTexture, uv + away * vec2(-1.0, 1.0)));
}
#endif
