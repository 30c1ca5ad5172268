// Notches along the top of the rim that run with the hand that turns it, and shine where it holds on.
#state depth test
#state blend add
#property _GrabPointValues 0 0 0 0
#property _Glow 0
#property _Flash 0
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform vec4 _GrabPointValues; // how far the hand has turned, nothing, and where it holds the grid
uniform float _Glow;
uniform float _Flash;
out vec4 light;

void main()
{
    float along = (place.x + _GrabPointValues.x) * 40.0;
    float notches = 1.0 - smoothstep(0.04, 0.10, abs(fract(along) - 0.5));
    float middle = 1.0 - smoothstep(0.15, 0.55, abs(place.x));
    float hold = exp(-40.0 * pow(place.x - _GrabPointValues.z, 2.0)) * _Glow;
    float fade = exp(-9.0 * place.y) * middle; // only a strip along the rim
    vec3 color = mix(vec3(0.30, 0.50, 1.0), vec3(1.0), _Flash);
    light = vec4(color * (0.5 + hold + _Flash), notches * fade * (0.25 + 0.6 * hold + 0.5 * _Flash));
}
#endif
