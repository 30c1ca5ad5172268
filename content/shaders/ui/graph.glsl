// Plain colour among the interface: it fades with its group and ends at its masks.
#state blend alpha
#property _BaseColor 1 1 1 1
#property _Alpha 1
#property _ClipPlaneMin 1 0 0 -10000
#property _ClipPlaneMax 1 0 0 10000
#property _ClipPlane2Min 0 1 0 -10000
#property _ClipPlane2Max 0 1 0 10000
#include "include/object.glsl"

#ifdef VERTEX
out vec3 at;

void main()
{
    at = worldPosition();
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _BaseColor;
uniform float _Alpha;
uniform vec4 _ClipPlaneMin;
uniform vec4 _ClipPlaneMax;
uniform vec4 _ClipPlane2Min;
uniform vec4 _ClipPlane2Max;
in vec3 at;
out vec4 light;

void main()
{
    vec4 p = vec4(at, 1.0);
    // Between two planes that face the same way.
    if (dot(_ClipPlaneMin, p) * dot(_ClipPlaneMax, p) > 0.0 || dot(_ClipPlane2Min, p) * dot(_ClipPlane2Max, p) > 0.0) discard;
    light = vec4(_BaseColor.rgb, _BaseColor.a * _Alpha);
}
#endif
