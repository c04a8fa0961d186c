// The lights that `EffectLightingGlobals` tells of, for surfaces that do their own lighting.
#ifndef VERTEX
const int maxEffectLights = 10;
uniform int effectLightCount;
uniform vec4 effectLightPlaces[maxEffectLights];  // w: range; for light from far away it is the way to it, and 0
uniform vec4 effectLightColors[maxEffectLights];  // w: 0 for light from far away
uniform vec4 effectLightAround;
uniform sampler2D effectLightFalloff;

// What reaches a surface that looks towards n. It wraps around edges, as in wax or crystal.
vec3 EffectLight(vec3 n) {
    vec3 sum = effectLightAround.rgb;
    for (int i = 0; i < min(effectLightCount, maxEffectLights); ++i) {
        vec4 place = effectLightPlaces[i];
        vec4 color = effectLightColors[i];
        vec3 way = place.xyz - position * color.w;
        float strength = texture(effectLightFalloff, vec2(length(way) / max(place.w, 0.001), 0.5)).r;
        float facing = 0.65 * dot(n, normalize(way)) + 0.35;
        sum += max(facing, 0.0) * mix(0.5, 2.0 * strength, color.w) * color.rgb;
    }
    return sum;
}
#endif
