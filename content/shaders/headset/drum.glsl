// The drum's plane below the rim and the line along its top. Both hang down from the rim as far as they are told.
#state depth test
#state blend add
#property _Alpha 0
#property _Intensity 0
#property _NoteColorIndex 3
#property _YSize 0.1
#include "include/object.glsl"

#ifdef VERTEX
uniform float _YSize;
out vec2 place;

void main()
{
    place = uv0.xy;
    vec3 at = position + vec3(0.0, (1.0 - uv0.y) * (1.0 - _YSize), 0.0);
    gl_Position = _ViewProjection * vec4((objectToWorld() * vec4(at, 1.0)).xyz, 1.0);
}
#else
#include "include/note-color.glsl"
uniform float _Alpha;
uniform float _Intensity;
uniform float _NoteColorIndex;
in vec2 place;
out vec4 light;

void main()
{
    float bars = smoothstep(0.36, 0.42, abs(fract(place.x * 30.0) - 0.5));
    float fade = place.y * place.y * step(2.5, _NoteColorIndex); // a hand that turns the wheel knows a colour, and has no drum
    light = vec4(noteColor(_NoteColorIndex) * (0.3 + _Intensity) * (0.6 + 0.6 * bars), _Alpha * fade);
}
#endif
