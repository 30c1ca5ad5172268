// The band that a held note draws behind the rim.
#state depth test
#state blend add
#define TINT color
#include "include/plain.glsl"

#ifdef FRAGMENT
out vec4 light;

void main() { light = vec4(tint.rgb, tint.a * sin(place.y * 3.14159) * (1.0 - place.x)); }
#endif
