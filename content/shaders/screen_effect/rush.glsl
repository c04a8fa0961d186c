// All is drawn out, away from one place, the more the farther it lies from there.
#include "include/image_effect.glsl"
#include "include/noise.glsl"

#ifndef VERTEX
uniform vec4 rushColor = vec4(1.0);
uniform vec4 rushCenter = vec4(0.5, 0.5, 0.0, 0.0);
uniform float rushStrength = 0.0;
uniform float rushGrowth = 1.0;
uniform float rushTwist = 0.0;
uniform vec4 rushDirection = vec4(0.0);
uniform vec4 rushTexelSize = vec4(0.0005, 0.001, 0.0, 0.0);

void main() {
    vec2 from = uv - rushCenter.xy;
    // Never 0: without growth that would be no number.
    float far = pow(clamp(2.0 * length(from), 0.0001, 1.5), max(rushGrowth, 0.0));
    vec2 way = (from + rushTwist * vec2(-from.y, from.x)) * far * rushStrength * 0.35 + rushDirection.xy * rushTexelSize.xy;
    // Each pixel begins a little elsewhere, so that no steps show.
    float start = Random(gl_FragCoord.xy);
    const int looks = 12;
    vec4 sum = vec4(0.0);
    for (int i = 0; i < looks; ++i) sum += texture(mainTexture, uv - way * (float(i) + start) / float(looks));
    sum /= float(looks);
    vec3 color = mix(vec3(1.0), FromScreen(rushColor.rgb), rushColor.a * clamp(far * rushStrength, 0.0, 1.0));
    pixel = vec4(sum.rgb * color, sum.a);
}
#endif
