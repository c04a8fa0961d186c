// Wheel whose painted spokes are blurred while it turns: `spin` 0 leaves them sharp, 0.25 or -0.25
// blurs them completely.
#include "include/lighting.glsl"

uniform vec4 color = vec4(0.55, 0.36, 0.22, 1.0);
uniform vec4 spokeColor = vec4(0.92, 0.84, 0.70, 1.0);
uniform float spokes = 8.0;
uniform float spin = 0.0;

#ifndef VERTEX
void main() {
    // On a round mesh, uv.x goes from 0 to 1 around the axis.
    float away = abs(fract(uv.x * spokes) - 0.5);
    float blur = clamp(4.0 * abs(spin), 0.0, 1.0);
    float spoke = mix(smoothstep(0.14, 0.11, away), 0.25, blur);
    vec3 base = ToLight(mix(color, spokeColor, spoke) * tint).rgb;
    pixel = vec4(WithFog(Lit(base, 0.35, 0.0)), 1.0);
}
#endif
