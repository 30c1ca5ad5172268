// How thick the air is in each direction: red for the haze over the ground, green for how near the horizon it is.
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
#include "include/world.glsl"
uniform mat4 _CameraViewProjections[2];
uniform float _FogHeight;
uniform float _FogDensity;
out vec4 haze;

void main()
{
    mat4 toWorld = inverse(_CameraViewProjections[0]);
    vec4 near = toWorld * vec4(place * 2.0 - 1.0, -1.0, 1.0), far = toWorld * vec4(place * 2.0 - 1.0, 1.0, 1.0);
    float rise = dot(normalize(far.xyz / far.w - near.xyz / near.w), upAt(_CameraPosition.xyz));
    float thick = 1.0 - exp(-_FogDensity * _FogHeight / max(abs(rise), 0.02));
    haze = vec4(thick, 1.0 - abs(rise), 0.0, 1.0);
}
#endif
