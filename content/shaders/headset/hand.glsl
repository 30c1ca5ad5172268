// A stick in the player's hand: its own colour, light from above, and an edge that shines.
#state depth write
#state cull back
#property _Color 0.35 0.38 0.5 1
#include "include/object.glsl"

#ifdef VERTEX
uniform vec4 _CameraPosition;
out vec3 facing;
out vec3 toEye;

void main()
{
    vec3 at = worldPosition();
    facing = worldNormal();
    toEye = _CameraPosition.xyz - at;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
in vec3 facing;
in vec3 toEye;
out vec4 light;

void main()
{
    vec3 n = normalize(facing);
    float edge = pow(1.0 - clamp(dot(n, normalize(toEye)), 0.0, 1.0), 2.0);
    light = vec4(_Color.rgb * (0.55 + 0.45 * n.y) + vec3(0.5, 0.7, 1.1) * edge, 1.0);
}
#endif
