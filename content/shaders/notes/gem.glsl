// A note: a gem of one colour, lit from within. Vertex colours say how bright a place is (red) and how white (green).
#state depth write
#state blend alpha
#property _Color 1 1 1 1
#property _Alpha 1
#property _AngleOffset 0
#property _NoteAngleClip 0 0 0 0
#property _WheelClipPlane 0 0 0 0
#property _MeshScale 1 1 1 0
#property _FarSize 1 1 0 1
#include "include/object.glsl"
#include "include/wheel-space.glsl"

#ifdef VERTEX
uniform vec4 _MeshScale;
uniform vec4 _FarSize;
uniform vec4 _CameraPosition;
out vec3 at;
out vec4 shade;
out vec3 facing;
out float around;

// What is far away is made larger, so that its colour and kind are plain in time: across the track by x, in its other
// measures by y, from a distance z to the eye on, and fully at w.
vec3 farSize()
{
    float way = 1.0 - clamp((distance(_CameraPosition.xyz, objectToWorld()[3].xyz) - _FarSize.z) / (_FarSize.w - _FarSize.z), 0.0, 1.0);
    return mix(vec3(1.0), _FarSize.xyy, 1.0 - way * way);
}

void main()
{
    float angle;
    vec3 bent = bendRoundWheel(position * _MeshScale.xyz * farSize(), angle);
    around = angle;
    at = (objectToWorld() * vec4(bent, 1.0)).xyz;
    facing = normalize(mat3(objectToWorld()) * mat3(_WheelRotation) * normal);
    shade = color;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
uniform float _Alpha;
uniform vec4 _NoteAngleClip;
uniform vec4 _WheelClipPlane;
uniform vec4 _CameraPosition;
in vec3 at;
in vec4 shade;
in vec3 facing;
in float around;
out vec4 light;

void main()
{
    if (around > _NoteAngleClip.x && around < _NoteAngleClip.y) discard;
    if (around > _NoteAngleClip.z && around < _NoteAngleClip.w) discard;
    if (dot(_WheelClipPlane, vec4(at, 1.0)) < 0.0) discard;
    vec3 toEye = normalize(_CameraPosition.xyz - at);
    float rim = 1.0 - abs(dot(normalize(facing), toEye));
    // Far away every face is seen from the side: more light there would turn the colour into white.
    vec3 color = _Color.rgb * (0.75 + 0.25 * rim) * shade.r;
    light = vec4(mix(color, vec3(1.35), shade.g), _Color.a * _Alpha * shade.a);
}
#endif
