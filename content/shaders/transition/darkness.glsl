// One colour over the whole screen.
#state blend alpha
#property _Color 0 0 0 1
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform vec4 _Color;
out vec4 light;

void main() { light = _Color; }
#endif
