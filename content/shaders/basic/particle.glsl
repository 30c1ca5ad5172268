// A soft round spark of light, or a texture of light, added to what is behind it.
#state depth test
#state blend add
#property _Softness 1
#instanced _Color 1 1 1 1
#define TINT color * _Color
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
// 1 fades from the middle on, near 0 the disc has an edge; below 0 there is no disc but the whole texture.
uniform float _Softness;
out vec4 light;

void main()
{
    float rim = 1.0 - length(place * 2.0 - 1.0);
    float disc = _Softness < 0.0 ? 1.0 : smoothstep(0.0, max(_Softness, 0.02), rim);
    light = texture(_MainTex, place) * tint * vec4(1.0, 1.0, 1.0, disc);
}
#endif
