// The world is a sphere below the track; up is away from its middle.
#include "include/air.glsl"
uniform float _SphereRadius;
uniform vec4 _BeatTime;
// The beats with which light may flash: not all of them, where the music is very fast.
uniform float _PulseTime;

vec3 upAt(vec3 place) { return normalize(place + vec3(0.0, max(_SphereRadius, 1.0), 0.0)); }

// 1 on the beat, then fading.
float pulse(float beat, float fade) { return exp(-fract(beat) * fade); }

// Which part of a round picture of light and shade a surface shows.
vec2 roundShade(vec3 normal, vec3 place)
{
    vec3 ahead = normalize(place - _CameraPosition.xyz);
    vec3 right = normalize(cross(upAt(place), ahead));
    return vec2(dot(normal, right), dot(normal, cross(ahead, right))) * 0.49 + 0.5;
}
