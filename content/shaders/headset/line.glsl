// From a stick to where it reaches the wheel. It takes the colours of the notes while the hand holds on.
#state depth test
#state blend add
#property _Alpha 1
#property _NoteColorIndex 3
#property _BlendToColor 0
#define TINT color
#include "include/plain.glsl"

#ifdef FRAGMENT
#include "include/note-color.glsl"
uniform float _Alpha;
uniform float _NoteColorIndex;
uniform float _BlendToColor;
out vec4 light;

void main()
{
    float side = abs(place.y * 2.0 - 1.0);
    vec3 color = mix(tint.rgb, noteColor(_NoteColorIndex), _BlendToColor * 0.7);
    light = vec4(color * (1.0 + _BlendToColor), tint.a * _Alpha * (1.0 - side * side));
}
#endif
