// Stone with writing. The parts of the writing that lie inside a sphere glow. `shapeToWorld` is the
// matrix from the sphere's local space, where its diameter is 1, to world space.
#include "include/lighting.glsl"
#include "include/noise.glsl"

uniform vec4 color = vec4(0.42, 0.46, 0.52, 1.0);
uniform vec4 signColor = vec4(0.55, 0.86, 1.0, 1.0);
uniform mat4 shapeToWorld;

#ifndef VERTEX
void main() {
    vec3 inLens = (inverse(shapeToWorld) * vec4(position, 1.0)).xyz;
    float near = 1.0 - smoothstep(0.38, 0.5, length(inLens));
    // The writing consists of rows of strokes, like tally marks.
    vec2 at = uv * vec2(14.0, 7.0);
    vec2 stroke = abs(fract(at) - 0.5);
    float isThere = step(0.35, Random(floor(at))) * step(0.6, Random(floor(vec2(at.x / 5.0, at.y)) + 3.0) + 0.3);
    float written = isThere * smoothstep(0.16, 0.1, stroke.x) * smoothstep(0.38, 0.3, stroke.y);
    vec3 light = Lit(ToLight(color).rgb * (1.0 - 0.25 * written), 0.2, 0.0);
    pixel = vec4(WithFog(light + near * (0.06 + 3.0 * written) * ToLight(signColor).rgb), 1.0);
}
#endif
