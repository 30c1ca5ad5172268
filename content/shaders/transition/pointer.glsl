// A soft light where the mouse is, for the interface to take up.
#state blend add
#property _CursorParams 0.5 0.5 0 0
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform vec4 _CursorParams;
uniform vec4 _ScreenSize;
out vec4 light;

void main()
{
    vec2 away = (place - _CursorParams.xy) * vec2(_ScreenSize.x * _ScreenSize.w, 1.0);
    light = vec4(vec2(exp(-dot(away, away) * 26.0) * _CursorParams.w), 0.0, 1.0);
}
#endif
