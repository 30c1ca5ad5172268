// A coloured slot of the wheel: a lamp behind glass, brightest at the rim. uv0 runs round the wheel and outwards.
#state depth test
#state blend alpha
#property _TintColor 1 1 1 1
#property _ScreenBrightness 0
#property _ClipPlaneMin 0 0 0 -1
#property _ClipPlaneMax 0 0 0 -1
#property _ClipFadeRange -0.35 0 0 0
#include "include/object.glsl"
#include "include/clip-planes.glsl"

#ifdef VERTEX
out vec3 at;
out vec2 place;

void main()
{
    at = worldPosition();
    place = uv0.xy;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _TintColor;
uniform float _ScreenBrightness;
in vec3 at;
in vec2 place;
out vec4 light;

void main()
{
    float border = min(place.x, 1.0 - place.x);
    float pixel = fwidth(place.x);
    float gap = smoothstep(0.018, 0.018 + pixel, border);
    float frame = 1.0 - smoothstep(0.034, 0.034 + pixel, border);
    float up = fwidth(place.y);
    float rim = smoothstep(0.90 - up, 0.90 + up, place.y);
    float foot = 1.0 - smoothstep(0.03, 0.03 + up, place.y);

    float body = 0.22 + 0.85 * place.y * place.y * place.y + _ScreenBrightness * 0.25 * (0.3 + place.y);
    vec3 color = _TintColor.rgb * (body + 0.6 * max(frame, foot));
    color = mix(color, _TintColor.rgb * 1.1 + vec3(0.22 + 0.1 * _ScreenBrightness), rim);
    light = vec4(color, gap * insideClipPlanes(at));
}
#endif
