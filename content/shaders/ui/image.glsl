// A texture times a colour. With USE_PALETTE the colour is one of a palette.
#state blend alpha
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
uniform sampler2D _MainTex;
#ifdef USE_PALETTE
#include "include/palette.glsl"
#endif

void main()
{
    vec4 picture = texture(_MainTex, vUv0.xy);
#ifdef USE_PALETTE
    vec3 color = paletteLight(vColor.rgb);
#else
    vec3 color = toLight(vColor.rgb);
#endif
    paint(picture.rgb * color, picture.a * vColor.a);
}
#endif
