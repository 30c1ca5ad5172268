// A light that runs over the screen, faster after a touch.
#state blend add
#property _TouchParams 0 0 0 0
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform vec4 _TouchParams;
out vec4 light;

void main()
{
    float away = abs(fract(place.x * 0.6 + place.y * 0.4 - _TouchParams.x + 0.5) - 0.5);
    light = vec4(vec2(exp(-away * away * 120.0) * _TouchParams.w), 0.0, 1.0);
}
#endif
