// Segments that fill from left to right. _Values: how many are full, how many there are, the gap as a part of one.
#state blend alpha
#property _Values 3 3 0.08 0
#property _Slant 0.35
#property _MainTex_UVS 0 0 1 1
#include "include/display.glsl"

#ifdef FRAGMENT
uniform vec4 _Values;
out vec4 light;

void main()
{
    float along = clamp(place.x, 0.0, 0.9999) * _Values.y;
    float blur = max(fwidth(place.x) * _Values.y, 0.0001);
    float within = fract(along);
    float segment = clamp((min(within, 1.0 - within) - _Values.z * 0.5) / blur + 0.5, 0.0, 1.0);
#ifdef _IS_HUD_BACKING
    light = vec4(0.004, 0.003, 0.015, segment * 0.5 * tint.a * _Hud3DAlpha);
#else
    float full = clamp((_Values.x - along) / blur + 0.5, 0.0, 1.0);
    light = vec4(paletteLight(tint.rgb), segment * mix(0.16, 1.0, full) * tint.a * _Hud3DAlpha);
#endif
}
#endif
