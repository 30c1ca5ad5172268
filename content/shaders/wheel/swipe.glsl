// A bright front that runs round the rim when a spin begins.
#state depth test
#state blend add
#property _Progress 0
#property _NoteColorIndex 4
#include "include/plain.glsl"
#include "include/note-color.glsl"

#ifdef FRAGMENT
uniform float _Progress;
uniform float _NoteColorIndex;
out vec4 light;

void main()
{
    vec3 color = noteColor(int(_NoteColorIndex + 0.5));
    float behind = _Progress * 1.5 - place.x;
    float front = smoothstep(0.0, 0.03, behind) * exp(-5.0 * max(behind, 0.0)) * (1.0 - _Progress);
    float ends = smoothstep(0.0, 0.2, place.x) * smoothstep(0.0, 0.2, 1.0 - place.x);
    light = vec4(mix(color, vec3(1.0), front * front * 0.6) * front * ends * 1.8, 1.0);
}
#endif
