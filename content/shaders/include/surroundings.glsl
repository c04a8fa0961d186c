// What a `ReflectionProbe` has seen in this direction, in linear light.
vec3 LookAround(sampler2D pictures, vec3 way) {
    vec3 size = abs(way);
    vec3 side = sign(way);
    float number;
    vec3 at;  // to the right and up in the picture, and straight ahead
    if (size.x >= size.y && size.x >= size.z) {
        number = 0.5 - 0.5 * side.x;
        at = vec3(-way.z * side.x, way.y, size.x);
    } else if (size.y >= size.z) {
        number = 2.5 - 0.5 * side.y;
        at = vec3(-way.x * side.y, way.z, size.y);
    } else {
        number = 4.5 - 0.5 * side.z;
        at = vec3(way.x * side.z, way.y, size.z);
    }
    float edge = 0.5 / float(textureSize(pictures, 0).y);  // beyond it begins the next picture
    vec2 place = clamp(0.5 + 0.5 * at.xy / at.z, edge, 1.0 - edge);
    return ToLight(texture(pictures, vec2((number + place.x) / 6.0, place.y))).rgb;
}
