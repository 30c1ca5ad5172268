// The stick in a player's hand. Its bead carries the colour of the next note, and flashes when it hits.
#state depth write
#state cull back
#property _NoteColorIndex 3
#property _Alpha 0.5
#property _ScreenBrightness 0
#define SKINNED
#include "include/object.glsl"

#ifdef VERTEX
uniform vec4 _CameraPosition;
out vec3 facing;
out vec3 toEye;
out float colored;

void main()
{
    vec3 at = worldPosition();
    facing = worldNormal();
    toEye = _CameraPosition.xyz - at;
    colored = color.r;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
#include "include/note-color.glsl"
uniform float _NoteColorIndex;
uniform float _Alpha;
uniform float _ScreenBrightness;
in vec3 facing;
in vec3 toEye;
in float colored;
out vec4 light;

void main()
{
    vec3 n = normalize(facing);
    float edge = pow(1.0 - clamp(dot(n, normalize(toEye)), 0.0, 1.0), 2.0);
    vec3 wood = vec3(0.10, 0.11, 0.17) * (0.6 + 0.4 * n.y) + vec3(0.20, 0.28, 0.45) * edge;
    vec3 idle = vec3(0.55, 0.62, 0.85);
    vec3 bead = (_NoteColorIndex > 2.5 ? idle : noteColor(_NoteColorIndex)) * (0.35 + _Alpha + 0.6 * edge) + vec3(_ScreenBrightness * 0.5);
    light = vec4(mix(wood + bead * _ScreenBrightness * 0.2, bead, colored), 1.0);
}
#endif
