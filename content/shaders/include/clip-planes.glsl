// The coloured part of the wheel ends at two planes. Behind each, over a distance, it comes into sight.
uniform vec4 _ClipPlaneMin;
uniform vec4 _ClipPlaneMax;
uniform vec4 _ClipFadeRange;

float insideClipPlanes(vec3 at)
{
#ifdef _CLIP_PLANE_TWO_PLANES
    float nearest = max(dot(_ClipPlaneMin, vec4(at, 1.0)), dot(_ClipPlaneMax, vec4(at, 1.0)));
    float inside = clamp(nearest / min(_ClipFadeRange.x, -0.001), 0.0, 1.0);
    return 1.0 - (1.0 - inside) * (1.0 - inside) * (1.0 - inside);
#else
    return 1.0;
#endif
}
