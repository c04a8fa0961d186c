// Figures on the board. They glow at their edges when they are chosen, and dissolve when they die.
#include "include/lighting.glsl"
#pragma blend fade

uniform vec4 color = vec4(1.0);
uniform vec4 accentColor = vec4(0.0);  // covers the color towards the figure's head
uniform sampler2D mainTexture;
uniform vec4 mainTextureArea = vec4(1.0, 1.0, 0.0, 0.0);  // scale, offset
uniform float smoothness = 0.4;
uniform float metallic = 0.0;

uniform vec4 tintColor = vec4(0.0);        // the glow from below
uniform vec4 secondTintColor = vec4(0.0);  // and from above
uniform float tintAmount = 0.0;

// How much grain and height decide what goes first, how much is gone (-1 none, 1 all), and how wide
// the glowing edge is.
uniform vec4 sweepVector = vec4(1.0, 0.0, -1.0, 0.1);

uniform int hasRim = 1;
uniform int hasGrain = 1;

#ifndef VERTEX
float Random(vec2 at) { return fract(sin(dot(at, vec2(12.9898, 78.233))) * 43758.5453); }

// From 0 to 1.
float Noise(vec2 at) {
    vec2 cell = floor(at);
    vec2 share = smoothstep(0.0, 1.0, at - cell);
    return mix(mix(Random(cell), Random(cell + vec2(1.0, 0.0)), share.x),
               mix(Random(cell + vec2(0.0, 1.0)), Random(cell + vec2(1.0, 1.0)), share.x), share.y);
}

void main() {
    // Never quite -1 or 1, so that a whole figure has no holes.
    float grain = 0.65 * Noise(uv * 18.0) + 0.35 * Noise(uv * 47.0);
    float order = dot(sweepVector.xy, vec2(grain, uv.y) * 1.7 - 0.85);
    float left = order - sweepVector.z;
    if (left < 0.0) discard;

    vec4 own = texture(mainTexture, uv * mainTextureArea.xy + mainTextureArea.zw);
    vec4 base = ToLight(color) * ToLight(own) * ToLight(tint);
    base.rgb = mix(base.rgb, ToLight(accentColor).rgb, accentColor.a * uv.y);
    if (hasGrain != 0) base.rgb *= 0.88 + 0.24 * Noise(uv * vec2(90.0, 9.0));

    vec3 n = normalize(normal);
    float edge = pow(1.0 - abs(dot(n, normalize(cameraPosition.xyz - position))), 3.0);
    vec4 glow = ToLight(mix(tintColor, secondTintColor, n.y * 0.5 + 0.5));
    vec3 light = Lit(base.rgb, smoothness, metallic);
    if (hasRim != 0) light += 0.35 * edge * ambient.rgb;
    light += 0.4 * tintAmount * edge * glow.a * glow.rgb;
    light += vec3(4.0, 1.6, 0.4) * (1.0 - smoothstep(0.0, sweepVector.w, left));
    pixel = vec4(WithFog(light), base.a);
}
#endif
