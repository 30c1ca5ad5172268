// Arrows that run the way the wheel has to spin, over the whole length of the spin.
#state blend alpha
#property _Direction 1
#property _SpinTime 0
#property _BaseColor 1 1 1 1
#property _RegionTimeParams 0 1 1 0
#property _LeftColor 0.2 0.9 0.35 1
#property _RightColor 0.65 0.3 1 1
#define PLACE position.xy
#include "include/plain.glsl"
#include "include/note-color.glsl"

#ifdef FRAGMENT
uniform float _Direction;
uniform float _SpinTime;
uniform vec4 _BaseColor;
// Start, end and length in seconds, and whether the spin ends here.
uniform vec4 _RegionTimeParams;
uniform float _TrackTime;
out vec4 light;

void main()
{
    vec3 color = noteColor(_Direction < 0.0 ? 4 : 5);
    float seconds = place.y * _RegionTimeParams.z;
    // Rows of arrows. They point and run to where x is 0, each with a sharp front and a tail that fades.
    float fromTip = abs(fract(seconds * 4.0) - 0.5);
    float behind = fract(place.x * 2.5 + _SpinTime * 0.5 - fromTip * 1.2);
    float arrow = smoothstep(0.0, 0.08, behind) * pow(1.0 - behind, 3.0) * (1.0 - smoothstep(0.38, 0.48, fromTip));
    float border = smoothstep(0.97, 1.0, abs(place.x * 2.0 - 1.0));
    float end = _RegionTimeParams.w > 0.5 ? smoothstep(0.0, 0.04, _RegionTimeParams.z - seconds) : 1.0;
    float body = 0.2 + 0.8 * arrow + 0.6 * border;
    light = vec4(color * (1.0 + 1.6 * arrow), clamp(body, 0.0, 1.0) * _BaseColor.a * end);
}
#endif
