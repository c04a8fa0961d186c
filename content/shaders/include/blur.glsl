// Blurs what is out of focus, at half the size: alpha says how much of a pixel that is, so that
// sharp things leave nothing of their color around them. SHRINK makes the small picture from the
// large one.
#include "include/full_screen.glsl"
#include "include/focus.glsl"

#ifndef VERTEX
uniform sampler2D source;
uniform vec2 way;  // from one sample to the next

void main() {
#ifdef SHRINK
    ivec2 last = textureSize(source, 0) - 1;
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; ++i) {
        ivec2 at = min(ivec2(gl_FragCoord.xy) * 2 + ivec2(i % 2, i / 2), last);
        sum += texelFetch(source, at, 0) * BlurAt(at);
    }
    pixel = sum / 4.0;
#else
    vec4 own = texture(source, uv);
    vec4 sum = own;
    float weights = 1.0;
    // A sample between two places stands for both.
    for (int i = 1; i <= 5; i += 2) {
        float near = exp(-float(i * i) / 14.0);
        float far = exp(-float((i + 1) * (i + 1)) / 14.0);
        vec2 offset = way * own.a * (float(i) + far / (near + far));
        sum += (near + far) * (texture(source, uv + offset) + texture(source, uv - offset));
        weights += 2.0 * (near + far);
    }
    pixel = sum / weights;
#endif
}
#endif
