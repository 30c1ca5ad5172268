// Light in the colour that the world's own colouring lends to it: a soft round speck, or what the corners say.
#state depth test
#state blend add
#property _Softness 1
#instanced _Color 1 1 1 1
#define TINT color * _Color
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform float _Softness;
uniform vec4 _TrackReflectionColor;
out vec4 light;

void main()
{
    // Below 0 there is no disc.
    float disc = _Softness < 0.0 ? 1.0 : smoothstep(0.0, max(_Softness, 0.02), 1.0 - length(place * 2.0 - 1.0));
    light = vec4(tint.rgb * _TrackReflectionColor.rgb, tint.a * disc);
}
#endif
