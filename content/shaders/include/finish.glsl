// Turns the light that a camera has caught into colors for the screen.

#include "include/full_screen.glsl"
#include "include/focus.glsl"

#ifndef VERTEX
uniform sampler2D light;
uniform vec2 corner;
uniform vec4 gain;
uniform sampler2D blurred;  // by `blur.glsl`
uniform sampler2D glow;  // by `bloom.glsl`
uniform float glowStrength;

// Keeps light as it is up to `kept`. From there on it bends, and reaches white at about 2.4 times
// that of a white sheet, so that bright things keep their color.
vec3 Bend(vec3 x) {
    const float kept = 0.6;
    const float white = 4.5;
    vec3 over = max(x - kept, 0.0) / (1.0 - kept);
    vec3 bent = over * (1.0 + over / (white * white)) / (1.0 + over);
    return min(min(x, kept) + bent * (1.0 - kept), 1.0);
}

vec3 ToScreen(vec3 x) {
    return mix(x * 12.92, 1.055 * pow(x, vec3(1.0 / 2.4)) - 0.055, step(0.0031308, x));
}

void main() {
    ivec2 at = ivec2(gl_FragCoord.xy - corner);
    vec4 caught = texelFetch(light, at, 0);
#ifdef HAS_BLUR
    vec4 soft = texture(blurred, uv);
    float share = clamp(BlurAt(at) * 4.0, 0.0, 1.0);
    caught.rgb = mix(caught.rgb, soft.rgb / max(soft.a, 1e-3) * caught.a, share);
#endif
#ifdef HAS_GLOW
    caught.rgb += texture(glow, uv).rgb * glowStrength;
#endif
    caught.rgb *= gain.rgb;
    // Light that was added where nothing stands covers what lies behind as far as it is bright.
    float brightest = max(caught.r, max(caught.g, caught.b));
    float cover = max(caught.a, min(brightest, 1.0));
    vec3 color = ToScreen(Bend(max(caught.rgb, 0.0) / max(cover, 1e-4)));
    // A pattern below what a screen can show, or dark gradients would have steps.
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    pixel = vec4(color + (grain - 0.5) / 255.0, cover);
}
#endif
