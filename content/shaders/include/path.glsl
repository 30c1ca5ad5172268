// The path under the track: 17 points from the wheel to the horizon.
#ifdef VERTEX
uniform samplerBuffer _SplinePointsBuffer;

vec3 turn(vec3 v, vec4 q) { return v + 2.0 * cross(q.xyz, cross(q.xyz, v) + q.w * v); }

vec3 atPoint(int point, vec3 fromPath)
{
    int at = clamp(point, 0, 16) * 7;
    vec3 place = vec3(texelFetch(_SplinePointsBuffer, at).r, texelFetch(_SplinePointsBuffer, at + 1).r, texelFetch(_SplinePointsBuffer, at + 2).r);
    vec4 rotation = vec4(texelFetch(_SplinePointsBuffer, at + 3).r, texelFetch(_SplinePointsBuffer, at + 4).r,
        texelFetch(_SplinePointsBuffer, at + 5).r, texelFetch(_SplinePointsBuffer, at + 6).r);
    return place + turn(fromPath, rotation);
}

// Where something stands beside the path, between two of its points.
vec3 alongPath(float along, vec3 fromPath)
{
    int point = int(floor(along));
    return mix(atPoint(point, fromPath), atPoint(point + 1, fromPath), fract(along));
}
#endif
