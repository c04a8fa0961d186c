// Turns the light that a camera has caught into colors for the screen.

#include "include/full_screen.glsl"
#include "include/focus.glsl"
#include "include/tone.glsl"

#ifndef VERTEX
uniform sampler2D light;
uniform vec2 corner;
uniform vec4 gain;
uniform sampler2D blurred;  // by `blur.glsl`
uniform sampler2D glow;  // by `bloom.glsl`
uniform float glowStrength;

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
    vec4 color = ToColor(caught);
    // A pattern below what a screen can show, or dark gradients would have steps.
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    pixel = vec4(color.rgb + (grain - 0.5) / 255.0, color.a);
}
#endif
