// The place where beats are struck. It wakes when beats come, and flares when one is hit or held.
#state depth test
#state blend add
#property _Glow 0
#property _Flash 0
#include "include/plain.glsl"
#include "include/note-color.glsl"

#ifdef FRAGMENT
uniform float _Glow;
uniform float _Flash;
out vec4 light;

void main()
{
    vec3 color = noteColor(3);
    float side = abs(place.x * 2.0 - 1.0);
    float edge = max(smoothstep(0.965, 0.975, side), smoothstep(0.80, 0.86, abs(place.y * 2.0 - 1.0)));
    float bars = smoothstep(0.30, 0.36, abs(fract(place.x * 24.0) - 0.5));
    float body = _Glow * (0.10 + 0.55 * edge + 0.16 * bars) + _Flash * (0.45 + 0.7 * edge);
    light = vec4(color * body + vec3(_Flash * _Flash * 0.12), 1.0);
}
#endif
