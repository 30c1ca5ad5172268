// A part of the screen that takes touches: a thin bright frame, a breath of light from one side, and a glow under each
// finger.
#state blend add
#property _QuadPosition 0.5 0.5 1 1
#property _CutoutPosition 9 9 0 0
#property _GradientDirection 1 0 0 0
#property _Alpha 1
#property _PressedAmount 0
#property _Touch1 0 0 0 0
#property _Touch2 0 0 0 0
#property _Color 0.55 0.75 1 1
#include "include/screen-quad.glsl"

#ifndef VERTEX
uniform vec4 _CutoutPosition;
uniform vec4 _GradientDirection;
uniform float _Alpha;
uniform float _PressedAmount;
uniform vec4 _Touch1;
uniform vec4 _Touch2;
uniform vec4 _Color;
out vec4 light;

float glowOf(vec4 finger, vec2 size)
{
    float distance = length((place - finger.xy) * size) / shorterScreenSide(size);
    return finger.z * exp(-distance * distance * 90.0);
}

void main()
{
    vec2 size = sizeOnScreen();
    float shorter = shorterScreenSide(size);
    float inside = insideRoundBox(place, size, shorter * 0.03);
    float frame = smoothstep(0.0, 1.0, inside) * smoothstep(2.5, 1.0, inside);
    float face = clamp(inside, 0.0, 1.0);
    float rise = clamp(0.5 - dot(place, _GradientDirection.xy), 0.0, 1.0);
    float glow = glowOf(_Touch1, size) + glowOf(_Touch2, size);
    float amount = frame * (0.25 + 0.5 * _PressedAmount) + face * (rise * rise * (0.02 + 0.07 * _PressedAmount) + glow * 0.3);
    float free = smoothstep(0.0, shorter * 0.03, length((place - _CutoutPosition.xy) * size) - shorter * 0.07);
    light = vec4(_Color.rgb * amount * free * _Alpha, 1.0);
}
#endif
