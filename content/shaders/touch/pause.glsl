// The corner that pauses: two strokes in a frame.
#state blend add
#property _QuadPosition 0.5 0.5 1 1
#property _Alpha 1
#property _PressedAmount 0
#include "include/screen-quad.glsl"

#ifndef VERTEX
uniform float _Alpha;
uniform float _PressedAmount;
out vec4 light;

void main()
{
    vec2 size = sizeOnScreen();
    float inside = insideRoundBox(place, size, size.y * 0.2);
    float frame = smoothstep(0.0, 1.0, inside) * smoothstep(3.0, 1.5, inside);
    vec2 beyond = abs(vec2(abs(place.x) - 0.12, place.y)) * size - size * vec2(0.055, 0.2);
    float strokes = clamp(0.5 - max(beyond.x, beyond.y), 0.0, 1.0);
    float face = clamp(inside, 0.0, 1.0);
    light = vec4(vec3(strokes * 0.8 + frame * 0.35 + face * (0.04 + 0.3 * _PressedAmount)) * _Alpha, 1.0);
}
#endif
