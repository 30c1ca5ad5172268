// Letters of the display. The first time they leave only their shadow, so that they can be read before anything.
#state blend alpha
#property _FaceColor 1 1 1 1
#include "include/canvas.glsl"
#include "include/dome.glsl"

#ifdef VERTEX
void main()
{
    placeOnCanvas();
    gl_Position = _ViewProjection * vec4(bendRoundPlayer((_ObjectToWorld * vec4(vCanvas, 0.0, 1.0)).xyz), 1.0);
}
#else
#include "include/palette.glsl"
#include "include/rainbow.glsl"
uniform sampler2D _MainTex;
uniform vec4 _FaceColor;
uniform float _Hud3DAlpha;

void main()
{
    // 0 on the outline, 1 where the known distances end outside.
    float distance = 1.0 - texture(_MainTex, vUv0.xy).r * 255.0 / 128.0 - vUv1.y * 0.2;
#ifdef _IS_HUD_BACKING
    // Strong enough for small figures before a sun.
    float shadow = 1.0 - smoothstep(0.1, 1.0, distance);
    paint(vec3(0.004, 0.003, 0.015), shadow * 0.88 * vColor.a * _Hud3DAlpha);
#else
    vec3 color = paletteLight(vColor.rgb) * _FaceColor.rgb;
#ifdef HUD_RAINBOW
    color = rainbow(vCanvas.x / 90.0) * 1.3;
#endif
    paint(color, below(distance) * vColor.a * _FaceColor.a * _Hud3DAlpha);
#endif
}
#endif
