// What turns with the wheel all round it, so that its movement is seen: both colours, dimly, and marks in the disc.
#state depth test
#state blend add
#property _Brightness 1
#property _Blades 3
#property _BladeWidth 1
#define PLACE position.xy
#include "include/plain.glsl"
#include "include/note-color.glsl"

#ifdef FRAGMENT
uniform float _Brightness;
uniform float _Blades;
// In slots.
uniform float _BladeWidth;
out vec4 light;

void main()
{
    float r = length(place);
    float slot = atan(-place.x, place.y) / 0.261799388;
    float inSlot = fract(slot);
    float pixel = max(fwidth(r) / r / 0.261799388, 0.0005);
    bool isOdd = mod(floor(slot), 2.0) > 0.5;
    vec3 color = noteColor(isOdd ? 1 : 2);

    float border = min(inSlot, 1.0 - inSlot);
    float gap = smoothstep(0.018, 0.018 + pixel, border);
    float up = fwidth(r);
    float ring = smoothstep(0.855 - up, 0.855, r) * (1.0 - smoothstep(0.985, 0.985 + up, r));
    vec3 sum = color * ring * gap * (0.05 + 0.10 * smoothstep(0.85, 1.0, r));

    float tick = (1.0 - smoothstep(0.012, 0.012 + pixel, border)) * smoothstep(0.805, 0.805 + up, r) * (1.0 - smoothstep(0.832, 0.832 + up, r));
    float middle = abs(inSlot - 0.5);
    float dot_ = (1.0 - smoothstep(0.07, 0.07 + pixel, middle)) * smoothstep(0.778, 0.778 + up, r) * (1.0 - smoothstep(0.788, 0.788 + up, r));
    sum += vec3(0.45, 0.55, 0.9) * tick * 0.5 + color * dot_ * 0.7;

    float blade = fract(slot * _Blades / 24.0) * 24.0 / _Blades / _BladeWidth;
    float inBlade = blade < 1.0 ? blade * smoothstep(0.0, pixel, 1.0 - blade) : 0.0;
    float along = smoothstep(0.40, 0.76, r) * (1.0 - smoothstep(0.76, 0.765, r));
    sum += vec3(0.35, 0.45, 0.9) * inBlade * along * 0.045;
    light = vec4(sum * _Brightness, 1.0);
}
#endif
