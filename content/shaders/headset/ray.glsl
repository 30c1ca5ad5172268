// The ray of a hand that points: bright in the middle, and gone at both edges.
#state depth test
#state blend add
#property _Alpha 1
#define TINT color
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform float _Alpha;
out vec4 light;

void main()
{
    float side = abs(place.y * 2.0 - 1.0);
    light = vec4(tint.rgb, tint.a * _Alpha * (1.0 - side * side));
}
#endif
