// The body of a held beat: a bar whose z, from 0 to 1, is drawn out between two points of the path.
#state depth test
#state blend alpha
#property _Color 1 1 1 1
#property _Alpha 1
#property _ExtrudeParams 0 16 16 16
#include "include/object.glsl"
#include "include/wheel-space.glsl"
#include "include/path.glsl"

#ifdef VERTEX
uniform vec4 _ExtrudeParams;
out vec4 shade;
out float along;

void main()
{
    float angle;
    along = mix(_ExtrudeParams.x, _ExtrudeParams.y, position.z);
    vec3 bent = bendRoundWheel(vec3(position.xy, 0.0), angle);
    vec3 at = alongPath(along, bent);
    shade = color;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
uniform float _Alpha;
uniform vec4 _ExtrudeParams;
in vec4 shade;
in float along;
out vec4 light;

void main()
{
    float fade = _ExtrudeParams.z > _ExtrudeParams.w ? 1.0 - smoothstep(_ExtrudeParams.w, _ExtrudeParams.z, along) : 1.0;
    light = vec4(mix(_Color.rgb * shade.r, vec3(1.2), shade.g), _Color.a * _Alpha * shade.a * fade);
}
#endif
