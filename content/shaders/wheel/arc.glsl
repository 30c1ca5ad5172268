// A part of the rim as one particle: soft across, fading towards its ends.
#state depth test
#state blend add
#instanced _Color 1 1 1 1
#define TINT color * _Color
#include "include/plain.glsl"

#ifdef FRAGMENT
out vec4 light;

void main()
{
    float ends = smoothstep(0.0, 0.12, min(place.x, 1.0 - place.x));
    light = vec4(tint.rgb, tint.a * ends * sin(place.y * 3.14159));
}
#endif
