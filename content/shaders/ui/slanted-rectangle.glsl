// A rectangle with round corners, slanted, as a ring or filled, whole or up to an angle. uv0 is the place in the shape
// and the size of its straight core; uv2 is slant offset, corner radius, border and angle.
#state blend alpha
// For what no palette holds, over its white.
#property _Color 1 1 1 1
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
uniform sampler2D _MainTex;
uniform vec4 _Color;
// Where the player points. It has no blue, so that the white picture in its place means nowhere.
uniform sampler2D _UIMaskTexture;
uniform vec4 _ScreenSize;
#include "include/palette.glsl"
#ifdef USE_SCROLL_BACKING
uniform sampler2D _ScrollingBacking;
uniform vec4 _ScrollBackingSize;
#endif
#ifdef GLASS
// What lies behind, softly.
uniform sampler2D _GrabTexture;
#endif

void main()
{
    vec2 place = vUv0.xy, core = vUv0.zw;
#ifdef HAS_SLANT
    if (core.y > 0.0) place.x -= place.y * vUv2.x / core.y;
#endif
    vec2 beyond = abs(place) - core * 0.5;
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - vUv2.y;
    float alpha = below(distance);
    // A border that meets itself in the middle leaves no seam there.
    if (vUv2.z + 0.01 < min(core.x, core.y) * 0.5 + vUv2.y) alpha = min(alpha, below(-distance - vUv2.z));
#ifdef HAS_FILL_BASED_ON_ANGLE
    // Clockwise from the top.
    float turn = fract(atan(place.x, place.y) / 6.2831853);
    alpha *= clamp((vUv2.w - turn) * length(place) * 6.2831853 / max(fwidth(place.x) + fwidth(place.y), 0.00001) + 0.5, 0.0, 1.0);
#endif
    vec4 picture = texture(_MainTex, place / max(core + 2.0 * vUv2.y, 0.0001) + 0.5);
    vec3 color = paletteLight(vColor.rgb) * picture.rgb * _Color.rgb;
#ifdef USE_SCROLL_BACKING
    color *= texture(_ScrollingBacking, vCanvas / max(_ScrollBackingSize.xy, 1.0)).r;
#endif
#ifdef GLASS
    color += 0.2 * min(texture(_GrabTexture, gl_FragCoord.xy * _ScreenSize.zw).rgb, vec3(0.8));
#endif
    vec4 pointed = texture(_UIMaskTexture, gl_FragCoord.xy * _ScreenSize.zw);
    // What is bright already stays readable.
    float room = 1.0 - 0.9 * clamp(max(color.r, max(color.g, color.b)), 0.0, 1.0);
    color *= 1.0 + 1.4 * room * pointed.r * (1.0 - pointed.b);
    paint(color, alpha * vColor.a * picture.a);
}
#endif
