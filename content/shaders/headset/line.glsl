// From a stick to where it reaches the wheel. It takes the colours of the notes while the hand holds on.
#state depth test
#state blend add
#property _Alpha 1
#property _NoteColorIndex 3
#property _BlendToColor 0
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy;
    tint = color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
#include "include/note-color.glsl"
uniform float _Alpha;
uniform float _NoteColorIndex;
uniform float _BlendToColor;
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    float side = abs(place.y * 2.0 - 1.0);
    vec3 color = mix(tint.rgb, noteColor(_NoteColorIndex), _BlendToColor * 0.7);
    light = vec4(color * (1.0 + _BlendToColor), tint.a * _Alpha * (1.0 - side * side));
}
#endif
