// The display is made flat and bent round the player here: its sides come nearer, and so do its upper and lower edges,
// unless it stands like a cylinder. Lengths are those of the display, which is 480 high.
uniform mat4 _WarpSpaceTransform;
uniform mat4 _WarpSpaceTransformInverse;
const float domeRadius = 1100.0;

vec3 bendRoundPlayer(vec3 world)
{
    vec3 at = (_WarpSpaceTransformInverse * vec4(world, 1.0)).xyz;
    vec2 angle = at.xy / domeRadius;
#ifdef HUD_SHAPE_CYLINDER_NOT_SPHERE
    vec3 bent = vec3(sin(angle.x) * domeRadius, at.y, (cos(angle.x) - 1.0) * domeRadius + at.z);
#else
    vec3 outward = vec3(sin(angle.x) * cos(angle.y), sin(angle.y), cos(angle.x) * cos(angle.y));
    vec3 bent = outward * (domeRadius + at.z) - vec3(0.0, 0.0, domeRadius);
#endif
    return (_WarpSpaceTransform * vec4(bent, 1.0)).xyz;
}
