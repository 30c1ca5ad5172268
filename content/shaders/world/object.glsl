// What stands beside the track: its corners say how much of the dark body's colour they show, in red, and how brightly
// they glow, in green. The glow beats, from one object to the next a little later.
#state depth write
#property _Color 0.05 0.06 0.1 1
#property _GlowColor 0.3 0.5 0.8 1
#property _Pulse 0.6 3 1 0.13
#property _Tint 1
#property _Haze 1
#include "include/object.glsl"
#include "include/world.glsl"

#ifdef VERTEX
uniform vec4 _Pulse;
out vec3 at;
out vec3 facing;
out vec2 shade;
out float beat;

void main()
{
    at = worldPosition();
    facing = worldNormal();
    shade = color.rg;
    vec3 origin = (objectToWorld() * vec4(0.0, 0.0, 0.0, 1.0)).xyz;
    beat = pulse(_PulseTime * _Pulse.z - length(origin - _CameraPosition.xyz) * _Pulse.w, _Pulse.y);
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
uniform vec4 _GlowColor;
// The colour that the world's own colouring lends to what stands in it, with how brightly that glows in its alpha, and
// how much of the colour is taken.
uniform vec4 _TrackReflectionColor;
uniform float _Tint;
// How much of the air between is seen: things in the sky are bright in it.
uniform float _Haze;
// How much of the glow beats, how fast it fades, beats to a beat, and how much later for each step away.
uniform vec4 _Pulse;
in vec3 at;
in vec3 facing;
in vec2 shade;
in float beat;
out vec4 light;

void main()
{
    vec3 normal = normalize(facing);
    float rim = pow(1.0 - abs(dot(normal, normalize(_CameraPosition.xyz - at))), 3.0);
    vec3 lent = _TrackReflectionColor.rgb;
    vec3 tint = mix(vec3(1.0), lent / max(max(lent.r, max(lent.g, lent.b)), 0.001), _Tint);
    vec3 color = _Color.rgb * tint * shade.r * (lightOn(normal) + rim * 0.5);
    color += _GlowColor.rgb * tint * shade.g * mix(1.0, beat, _Pulse.x) * _TrackReflectionColor.a;
    light = vec4(mix(color, throughFog(color, at), _Haze), 1.0);
}
#endif
