// A handle on the rim. Its mesh is flat: x is the angle round the wheel in radians, y the distance from its centre.
#state depth test
#state blend alpha
#property _AngleOffset 0
#property _TintColor 0.85 0.9 1 1
#include "include/object.glsl"

#ifdef VERTEX
uniform float _AngleOffset;
out float bright;

void main()
{
    float angle = position.x + _AngleOffset;
    vec4 at = objectToWorld() * vec4(sin(angle) * position.y, cos(angle) * position.y, position.z, 1.0);
    bright = color.r;
    gl_Position = _ViewProjection * at;
}
#else
uniform vec4 _TintColor;
in float bright;
out vec4 light;

void main() { light = vec4(_TintColor.rgb * bright, _TintColor.a); }
#endif
