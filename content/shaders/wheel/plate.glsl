// The wheel itself: a dark disc with fine grooves, in which two lights are caught, and a thin bright rim.
#state depth test
#state blend alpha
#property _RimColor 0.62 0.72 1 1
#property _BaseColor 0.003 0.004 0.013 0.93
#property _Flash 0
#define PLACE position.xy
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform vec4 _RimColor;
uniform vec4 _BaseColor;
uniform float _Flash;
out vec4 light;

float line(float r, float at, float width)
{
    float pixel = fwidth(r);
    return 1.0 - smoothstep(width * 0.5, width * 0.5 + pixel, abs(r - at));
}

void main()
{
    float r = length(place);
    vec2 way = place / max(r, 0.0001);
    float inside = 1.0 - smoothstep(1.0 - fwidth(r), 1.0, r);

    float groove = 0.5 + 0.5 * sin(r * 420.0) * sin(r * 57.0);
    float shine = pow(abs(dot(way, vec2(0.34, 0.94))), 40.0) + 0.6 * pow(abs(dot(way, vec2(-0.62, 0.78))), 60.0);
    float field = smoothstep(0.30, 0.36, r) * (1.0 - smoothstep(0.80, 0.82, r));
    vec3 color = _BaseColor.rgb + _RimColor.rgb * field * (0.0035 * groove + shine * (0.004 + 0.022 * groove));

    // Light from the rim falls inwards, more of it when the wheel is struck.
    color += _RimColor.rgb * (0.012 + 0.10 * _Flash) * exp(-16.0 * max(0.84 - r, 0.0)) * (1.0 - smoothstep(0.83, 0.85, r));
    color += _RimColor.rgb * (0.22 + 0.5 * _Flash) * line(r, 0.845, 0.003);
    color += _RimColor.rgb * 0.10 * line(r, 0.33, 0.004);

    float rim = line(r, 0.996, 0.007);
    float halo = exp(-90.0 * abs(r - 1.0)) * (0.25 + 0.5 * _Flash);
    color += _RimColor.rgb * (rim * (0.95 + 0.8 * _Flash) + halo * 0.4);
    light = vec4(color, max(inside * _BaseColor.a, clamp(max(rim, halo), 0.0, 1.0)));
}
#endif
