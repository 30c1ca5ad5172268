// The ground of a held beat: lines along its sides, light from below, arrows towards the release.
#state blend alpha
#property _EdgeColor 1 1 1 1
#property _BackingGlow 1 1 1 0.3
#property _BackingLinesColor 1 1 1 0.3
#property _TopArrowsColor 1 1 1 0.5
#property _BeatHoldType 0
#define PLACE position.xy
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform vec4 _EdgeColor;
uniform vec4 _BackingGlow;
uniform vec4 _BackingLinesColor;
uniform vec4 _TopArrowsColor;
uniform float _BeatHoldType;
uniform float _TrackTime;
out vec4 light;

void main()
{
    float side = abs(place.x * 2.0 - 1.0);
    float edge = smoothstep(0.74, 0.76, side) * (1.0 - smoothstep(0.80, 0.82, side));
    float inside = 1.0 - smoothstep(0.76, 0.80, side);
    float lines = smoothstep(0.42, 0.5, abs(fract(place.x * 16.0) - 0.5)) * inside;
    vec4 sum = _BackingGlow * inside * (0.5 + 0.5 * side);
    sum = mix(sum, _BackingLinesColor, lines * _BackingLinesColor.a * 0.6);
#ifdef RELEASE
    float arrow = abs(fract(place.y * 3.0 - side * 0.8) - 0.5);
    sum = mix(sum, _TopArrowsColor, smoothstep(0.3, 0.4, arrow) * inside * _TopArrowsColor.a * place.y);
#endif
    float end = _BeatHoldType > 0.5 ? 1.0 : 1.0 - smoothstep(0.6, 1.0, place.y);
    sum = mix(sum, _EdgeColor, edge * _EdgeColor.a);
    light = vec4(sum.rgb, sum.a * end);
}
#endif
