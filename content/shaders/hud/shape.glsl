// Lines, marks and bands of the display: a sprite in a colour of a palette. _Slant leans it to the right.
#state blend alpha
#property _Slant 0
#include "include/display.glsl"

#ifdef FRAGMENT
#include "include/rainbow.glsl"
uniform sampler2D _MainTex;
out vec4 light;

void main()
{
#ifdef _IS_HUD_BACKING
    light = vec4(0.004, 0.003, 0.015, texture(_MainTex, place).a * 0.45 * _Hud3DAlpha);
#else
    vec3 color = paletteLight(tint.rgb);
#ifdef HUD_RAINBOW
    color = rainbow(gl_FragCoord.x / 200.0) * 1.2;
#endif
    light = texture(_MainTex, place) * vec4(color, tint.a * _Hud3DAlpha);
#endif
}
#endif
