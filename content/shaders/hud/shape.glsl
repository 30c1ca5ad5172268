// Lines, marks and bands of the display: a sprite in a colour of a palette. _Slant leans it to the right.
#state blend alpha
#property _Slant 0
#include "include/light.glsl"
#include "include/object.glsl"
#include "include/dome.glsl"

#ifdef VERTEX
uniform float _Slant;
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy;
    tint = color;
    vec3 leaning = position + vec3(position.y * _Slant, 0.0, 0.0);
    gl_Position = _ViewProjection * vec4(bendRoundPlayer((objectToWorld() * vec4(leaning, 1.0)).xyz), 1.0);
}
#else
#include "include/palette.glsl"
#include "include/rainbow.glsl"
uniform sampler2D _MainTex;
uniform float _Hud3DAlpha;
in vec2 place;
in vec4 tint;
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
