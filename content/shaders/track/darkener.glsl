// Takes the light of the world away behind the track.
#state depth test
#state blend alpha
#state queue transparent
#property _Color 0 0 0 0.55
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform vec4 _Color;
out vec4 light;

void main() { light = vec4(_Color.rgb, _Color.a * (1.0 - smoothstep(0.8, 1.0, place.y))); }
#endif
