// A colour under the light and in the fog of the scene.
#state depth write
#state cull back
#property _Color 1 1 1 1
#include "include/object.glsl"
#include "include/air.glsl"

#ifdef VERTEX
uniform vec4 _Color;
out vec3 at;
out vec3 facing;
out vec4 tint;

void main()
{
    at = worldPosition();
    facing = worldNormal();
    tint = color * _Color;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
in vec3 at;
in vec3 facing;
in vec4 tint;
out vec4 light;

void main() { light = vec4(throughFog(tint.rgb * lightOn(normalize(facing)), at), tint.a); }
#endif
