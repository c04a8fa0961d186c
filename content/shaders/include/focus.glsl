// What is out of focus.

#ifndef VERTEX
uniform sampler2D depth;
uniform vec4 lens;   // what the projection makes of a distance: (x * d + y) / (z * d + w)
uniform vec2 focus;  // where things begin to blur, 1 / the distance until they are fully blurred

// 0 to 1.
float BlurAt(ivec2 at) {
    float place = texelFetch(depth, at, 0).x * 2.0 - 1.0;
    float away = (lens.y - place * lens.w) / (place * lens.z - lens.x);
    return clamp((away - focus.x) * focus.y, 0.0, 1.0);
}
#endif
