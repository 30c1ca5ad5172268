// Thin white signs on the wheel.
#state blend alpha
#property _Color 1 1 1 1
#property _Opacity 1
#property _Left 1
#include "include/object.glsl"

#ifdef VERTEX
void main() { gl_Position = _ViewProjection * vec4(worldPosition(), 1.0); }
#else
uniform vec4 _Color;
uniform float _Opacity, _Left;
out vec4 light;

void main() { light = vec4(_Color.rgb, _Color.a * _Opacity * _Left); }
#endif
