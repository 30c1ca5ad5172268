// The craft ahead of the track: a dark hull with edges and engines of light.
#state depth write
#state blend alpha
#property _HullColor 0.03 0.035 0.08 1
#property _LightColor 0.55 0.68 1 1
#include "include/object.glsl"
#include "include/light.glsl"

#ifdef VERTEX
out vec4 shade;
out vec3 facing;

void main()
{
    shade = color;
    facing = worldNormal();
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform vec4 _HullColor;
uniform vec4 _LightColor;
in vec4 shade;
in vec3 facing;
out vec4 light;

void main()
{
    vec3 hull = _HullColor.rgb * (0.6 + 0.8 * abs(normalize(facing).y)) * shade.r;
    light = vec4(mix(hull, _LightColor.rgb * 1.6, shade.g), 1.0);
}
#endif
