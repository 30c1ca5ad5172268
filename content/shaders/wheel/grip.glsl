// A handle on the rim. Its mesh is flat: x is the angle round the wheel in radians, y the distance from its centre.
#state depth test
#state blend alpha
#property _AngleOffset 0
#property _TintColor 0.85 0.9 1 1
#property _Window 0 0 0 0
#include "include/object.glsl"

#ifdef VERTEX
uniform float _AngleOffset;
out float bright;
out float around;

void main()
{
    float angle = position.x + _AngleOffset;
    vec4 at = objectToWorld() * vec4(sin(angle) * position.y, cos(angle) * position.y, position.z, 1.0);
    bright = color.r;
    around = abs(angle);
    gl_Position = _ViewProjection * at;
}
#else
uniform vec4 _TintColor;
// The middle of what is seen and half its width, in radians; all is seen when the width is 0.
uniform vec4 _Window;
in float bright;
in float around;
out vec4 light;

void main()
{
    float inside = _Window.y > 0.0 ? 1.0 - smoothstep(0.5, 1.0, abs(around - _Window.x) / _Window.y) : 1.0;
    light = vec4(_TintColor.rgb * bright, _TintColor.a * inside);
}
#endif
