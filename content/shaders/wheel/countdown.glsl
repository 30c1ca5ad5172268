// Four strokes on the wheel that light up with the beats before a song begins, and leave with a flash.
#state depth test
#state blend add
#property _Progress 0
#property _Color 0.85 0.9 1 1
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform float _Progress;
uniform vec4 _Color;
out vec4 light;

void main()
{
    float stroke = (1.0 - place.x) * 4.0;
    float border = min(fract(stroke), 1.0 - fract(stroke));
    float shape = smoothstep(0.06, 0.06 + fwidth(stroke), border);
    float since = _Progress - floor(stroke);
    float lit = since > 0.0 ? 0.55 + 1.4 * exp(-6.0 * since) : 0.10;
    float shown = smoothstep(0.0, 0.2, _Progress) * (1.0 - smoothstep(4.0, 4.4, _Progress));
    light = vec4(_Color.rgb * shape * lit * shown, 1.0);
}
#endif
