// Zigzags that heat up while the wheel is scratched to and fro.
#state blend alpha
#property _Alpha 1
#property _Heat 0
#property _HeatTotalMovement 0
#property _RegionTimeParams 0 1 1 0
#define PLACE position.xy
#include "include/plain.glsl"
#include "include/note-color.glsl"
#include "include/rainbow.glsl"

#ifdef FRAGMENT
uniform float _Alpha;
uniform float _Heat;
uniform float _HeatTotalMovement;
uniform vec4 _RegionTimeParams;
uniform float _ScratchColorCyclingAmount;
out vec4 light;

void main()
{
    vec3 color = noteColor(6);
    float seconds = place.y * _RegionTimeParams.z;
    float zigzag = abs(fract(seconds * 5.0) - 0.5) * 2.0;
    float across = abs(place.x - mix(0.2, 0.8, zigzag));
    float line = 1.0 - smoothstep(0.03, 0.07, across);
    float glow = exp(-30.0 * across * across);
    float hot = clamp(_Heat, 0.0, 1.3);
    color = mix(color, rainbow(seconds), _ScratchColorCyclingAmount * 0.6 * min(hot, 1.0));
    float border = smoothstep(0.97, 1.0, abs(place.x * 2.0 - 1.0));
    float body = 0.12 + 0.12 * hot + line * 0.8 + glow * (0.2 + 0.5 * hot) + border * 0.5;
    light = vec4(mix(color, vec3(1.0), line * (0.2 + 0.6 * hot)), clamp(body, 0.0, 1.0) * _Alpha);
}
#endif
