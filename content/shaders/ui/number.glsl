// A number that rolls, on one quad: eight places from left to right, each a figure on its way to the next one. _Values
// holds two places in each number, the units first. The figures' boxes on the page of the font, in pixels, stand in
// _FontGlyphs. HUD bends it round the player.
#state blend alpha
#state depth test
#property _Values 320 0 0 0
#property _FaceColor 1 1 1 1
#property _DigitsGlyphIndex 0
#include "include/object.glsl"
#ifdef HUD
#include "include/dome.glsl"
#endif

#ifdef VERTEX
out vec2 place;
flat out float cellAspect;

void main()
{
    place = uv0.xy;
    mat4 toWorld = objectToWorld();
    cellAspect = length(toWorld[0].xyz) / max(length(toWorld[1].xyz) * 8.0, 0.00001);
#ifdef HUD
    gl_Position = _ViewProjection * vec4(bendRoundPlayer(worldPosition()), 1.0);
#else
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
#endif
}
#else
uniform sampler2D _MainTex;
uniform samplerBuffer _FontGlyphs;
uniform vec4 _Values;
uniform vec4 _FaceColor;
uniform int _DigitsGlyphIndex;
uniform float _Hud3DAlpha;
in vec2 place;
flat in float cellAspect;
out vec4 light;

// Pixels of the page over which distances are known, outside of the boxes too.
const float spread = 8.0;

// How far outside a figure's outline the point lies, in pixels of the page. The point is given in them too, from the
// middle of the figure's foot.
float distanceTo(int digit, vec2 point)
{
    vec4 box = texelFetch(_FontGlyphs, _DigitsGlyphIndex * 10 + digit % 10);
    vec2 pixel = vec2(point.x + box.z * 0.5, point.y);
    if (any(lessThan(pixel, vec2(-spread * 0.5))) || any(greaterThan(pixel, box.zw + spread * 0.5))) return spread;
    return spread - textureLod(_MainTex, (box.xy + pixel) / vec2(textureSize(_MainTex, 0)), 0.0).r * spread * 255.0 / 128.0;
}

void main()
{
    int cell = int(clamp(place.x * 8.0, 0.0, 7.0));
    int position = 7 - cell;
    float pair = _Values[position / 2];
    float value = position % 2 == 0 ? floor(pair) / 4096.0 : fract(pair);

    // From ten on it shows even as a nought; below, it comes in with its first figure.
    float figure = value * 32.0;
    bool isShown = figure > 9.995;
    if (isShown) figure -= 10.0;
    float alpha = isShown ? 1.0 : clamp(figure, 0.0, 1.0);
    float whole = floor(figure + 0.005);
    float roll = max(figure - whole, 0.0);

    // Figures fill three quarters of the height and roll upwards through it.
    float pixels = texelFetch(_FontGlyphs, _DigitsGlyphIndex * 10).w / 0.75;
    vec2 point = vec2((fract(place.x * 8.0) - 0.5) * cellAspect, place.y - 0.125) * pixels;
    float distance = min(
        distanceTo(int(whole), point - vec2(0.0, roll * pixels)),
        distanceTo(int(whole) + 1, point + vec2(0.0, (1.0 - roll) * pixels)));
#ifdef HUD
    alpha *= _Hud3DAlpha;
#endif
#ifdef _IS_HUD_BACKING
    float face = (1.0 - smoothstep(-0.2 * spread, spread, distance)) * 0.6;
#else
    float face = clamp(0.5 - distance / max(fwidth(place.y) * pixels, 0.0001), 0.0, 1.0);
#endif
    float fade = min(min(place.y, 1.0 - place.y) * 12.0, 1.0);
    alpha *= face * fade * _FaceColor.a;
    if (alpha <= 0.0) discard;
#ifdef _IS_HUD_BACKING
    light = vec4(0.004, 0.003, 0.015, alpha);
#else
    light = vec4(_FaceColor.rgb, alpha);
#endif
}
#endif
