// Light and shadow on a surface.
#include "include/picture.glsl"

#ifndef VERTEX
uniform sampler2DShadow shadowMaps;

float ShadowSample(int map, vec2 at, float depth) {
    vec4 area = shadowArea[map];
    return texture(shadowMaps, vec3(clamp(at, area.xy, area.zw), depth));
}

// How much of the light arrives, 0 to 1.
float Unshadowed(Light light, vec3 surfaceNormal, float facing, vec3 toLight, float lightDistance) {
    int map = int(light.shape.z);
    float pixelSize = shadowPixel[map].x;
    if (light.position.w != 1.0) pixelSize *= lightDistance;
    if (light.position.w == 2.0) {
        vec3 way = abs(toLight);
        if (way.x >= way.y && way.x >= way.z) map += toLight.x < 0.0 ? 0 : 1;
        else if (way.y >= way.z) map += toLight.y < 0.0 ? 2 : 3;
        else map += toLight.z < 0.0 ? 4 : 5;
        pixelSize = shadowPixel[map].x * lightDistance;
    }

    // Ask a little above the surface, the more the flatter the light falls: else a surface would
    // shadow itself.
    float lift = pixelSize * mix(1.0, 4.0, light.shape.w) * (0.5 + sqrt(1.0 - facing * facing));
    vec4 mapped = worldToShadow[map] * vec4(position + surfaceNormal * lift, 1.0);
    vec3 at = mapped.xyz / mapped.w;
    if (at.z >= 1.0) return 1.0;

    float lit = 0.0;
    if (light.shape.w == 0.0) {
        lit = ShadowSample(map, at.xy, at.z);
    } else {
        vec2 spread = 1.5 / vec2(textureSize(shadowMaps, 0));
        for (int y = 0; y < 4; ++y) {
            for (int x = 0; x < 4; ++x) {
                vec2 offset = (vec2(x, y) - 1.5) * spread;
                lit += ShadowSample(map, at.xy + offset, at.z) / 16.0;
            }
        }
    }
    return mix(1.0, lit, light.color.a);
}

// What comes from all around: the sky above, a dim and warmer reflection from below.
vec3 Surroundings(vec3 direction) {
    float up = direction.y * 0.5 + 0.5;
    return ambient.rgb * mix(vec3(0.42, 0.38, 0.35), vec3(1.1), up * up * (3.0 - 2.0 * up));
}

// A surface of this color in linear light. Smoothness makes its highlights small and bright; metal
// has no color but that of what it mirrors.
vec3 Lit(vec3 color, float smoothness, float metallic) {
    vec3 toEye = normalize(cameraPosition.xyz - position);
    vec3 n = normalize(gl_FrontFacing ? normal : -normal);
    float roughness = max(1.0 - smoothness, 0.05);
    float spread = roughness * roughness;
    vec3 mirrored = mix(vec3(0.04), color, metallic);
    vec3 matte = color * (1.0 - metallic);

    float edge = pow(1.0 - max(dot(n, toEye), 0.1), 5.0);
    vec3 mirroredAround = mirrored + (max(vec3(smoothness), mirrored) - mirrored) * edge;
    vec3 sum = Surroundings(n) * matte + 1.6 * Surroundings(reflect(-toEye, n)) * mirroredAround;

    for (int i = 0; i < int(counts.x); ++i) {
        Light light = lights[i];
        vec3 toLight = -light.direction.xyz;
        float lightDistance = 0.0;
        float strength = 1.0;
        if (light.position.w != 1.0) {
            vec3 way = light.position.xyz - position;
            lightDistance = length(way);
            toLight = way / lightDistance;
            // Falls off as light does, and ends at the range without an edge.
            float share = lightDistance / light.direction.w;
            float end = clamp(1.0 - share * share * share * share, 0.0, 1.0);
            strength = end * end / (1.0 + 12.0 * share * share);
            if (light.position.w == 0.0) {
                float inside = dot(-toLight, light.direction.xyz) - light.shape.x;
                float cone = clamp(inside * light.shape.y, 0.0, 1.0);
                strength *= cone * cone;
            }
        }
        float facing = clamp(dot(n, toLight), 0.0, 1.0);
        strength *= facing;
        if (strength <= 0.0) continue;
        if (light.shape.z >= 0.0) strength *= Unshadowed(light, n, facing, toLight, lightDistance);

        vec3 between = normalize(toLight + toEye);
        float nh = max(dot(n, between), 0.0);
        float lh = max(dot(toLight, between), 0.0);
        float peak = nh * nh * (spread * spread - 1.0) + 1.0;
        float highlight =
            spread * spread / (peak * peak * max(lh * lh, 0.1) * (roughness * 4.0 + 2.0));
        sum += (matte + mirrored * min(highlight, 30.0)) * light.color.rgb * strength;
    }
    return sum;
}
#endif
