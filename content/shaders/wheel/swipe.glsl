// A bright front that runs round the rim when a spin begins.
#state depth test
#state blend add
#property _Progress 0
#property _NoteColorIndex 4
#include "include/object.glsl"
#include "include/light.glsl"

#ifdef VERTEX
out vec2 place;

void main()
{
    place = uv0.xy;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform samplerBuffer _NoteColorsBuffer;
uniform float _Progress;
uniform float _NoteColorIndex;
in vec2 place;
out vec4 light;

void main()
{
    vec3 color = toLight(texelFetch(_NoteColorsBuffer, int(_NoteColorIndex + 0.5)).rgb);
    float behind = _Progress * 1.5 - place.x;
    float front = smoothstep(0.0, 0.03, behind) * exp(-5.0 * max(behind, 0.0)) * (1.0 - _Progress);
    float ends = smoothstep(0.0, 0.2, place.x) * smoothstep(0.0, 0.2, 1.0 - place.x);
    light = vec4(mix(color, vec3(1.0), front * front * 0.6) * front * ends * 1.8, 1.0);
}
#endif
