// A sprite on a mesh in the world, in a colour of a palette.
#state blend alpha
#state depth test
#include "include/light.glsl"
#define TINT color
#include "include/plain.glsl"

#ifdef FRAGMENT
#include "include/palette.glsl"
uniform sampler2D _MainTex;
out vec4 light;

void main() { light = texture(_MainTex, place) * vec4(paletteLight(tint.rgb), tint.a); }
#endif
