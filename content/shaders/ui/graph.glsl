// Plain colour among the interface: it fades with its group and ends at its masks.
#state blend alpha
#property _BaseColor 1 1 1 1
#property _Alpha 1
#include "include/object.glsl"
#include "include/masks.glsl"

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
in vec3 at;
out vec4 light;

void main()
{
    if (isMasked(at)) discard;
    light = vec4(_BaseColor.rgb, _BaseColor.a * _Alpha);
}
#endif
