// Between the light that a camera catches and the colors of a screen.
#include "include/from_screen.glsl"

#ifndef VERTEX
// Keeps light as it is up to `kept`. From there on it bends, and reaches white at about 2.4 times
// that of a white sheet, so that bright things keep their color.
vec3 Bend(vec3 x) {
    const float kept = 0.6;
    const float white = 4.5;
    vec3 over = max(x - kept, 0.0) / (1.0 - kept);
    vec3 bent = over * (1.0 + over / (white * white)) / (1.0 + over);
    return min(min(x, kept) + bent * (1.0 - kept), 1.0);
}

// The light that `Bend` makes this of.
vec3 Unbend(vec3 x) {
    const float kept = 0.6;
    const float white = 4.5;
    vec3 bent = clamp((x - kept) / (1.0 - kept), 0.0, 1.0);
    vec3 rest = 1.0 - bent;
    vec3 over = (sqrt(rest * rest + 4.0 * bent / (white * white)) - rest) * white * white / 2.0;
    return min(x, kept) + over * (1.0 - kept);
}

vec3 ToScreen(vec3 x) {
    // Roots take less time than `pow`: this is 1.055 * pow(x, 1 / 2.4) - 0.055 to a thousandth.
    vec3 second = sqrt(x);
    vec3 fourth = sqrt(second);
    vec3 eighth = sqrt(fourth);
    vec3 bright = 0.6620 * second + 0.6841 * fourth - 0.3236 * eighth - 0.0225 * x;
    return mix(x * 12.92, bright, step(0.0031308, x));
}

// The light comes multiplied by its alpha, the color doesn't.
vec4 ToColor(vec4 light) {
    // Light that was added where nothing stands covers what lies behind as far as it is bright.
    float brightest = max(light.r, max(light.g, light.b));
    float cover = max(light.a, min(brightest, 1.0));
    return vec4(ToScreen(Bend(max(light.rgb, 0.0) / max(cover, 1e-4))), cover);
}
#endif
