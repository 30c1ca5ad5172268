// Letters from distances to their outline: sharp at any size. OUTLINE draws a rim in _OutlineColor around them.
#state blend alpha
#property _FaceColor 1 1 1 1
#property _OutlineColor 0 0 0 1
#property _OutlineWidth 0.25
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
uniform sampler2D _MainTex;
uniform vec4 _FaceColor;
#ifdef OUTLINE
uniform vec4 _OutlineColor;
uniform float _OutlineWidth;
#endif
#ifdef USE_PALETTE
#include "include/palette.glsl"
#endif

void main()
{
    // 0 on the outline, 1 where the known distances end outside.
    float distance = 1.0 - texture(_MainTex, vUv0.xy).r * 255.0 / 128.0;
    float boldness = vUv1.y * 0.2;
#ifdef USE_PALETTE
    vec3 color = paletteLight(vColor.rgb);
#else
    vec3 color = toLight(vColor.rgb);
#endif
    float face = below(distance - boldness);
#ifdef OUTLINE
    float rim = below(distance - boldness - _OutlineWidth);
    paint(mix(_OutlineColor.rgb, color * _FaceColor.rgb, face), rim * vColor.a * mix(_OutlineColor.a, _FaceColor.a, face));
#else
    paint(color * _FaceColor.rgb, face * vColor.a * _FaceColor.a);
#endif
}
#endif
