// The band of a hold. Across it runs the line that the wheel has to follow.
#state blend alpha
#property _Color 1 1 1 1
#property _TargetLine 0.5 1 0 0
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform vec4 _Color;
uniform vec4 _TargetLine;
out vec4 light;

void main()
{
    float pixel = max(fwidth(place.x), 0.001);
    float side = abs(place.x * 2.0 - 1.0);
    float edge = smoothstep(0.82 - pixel, 0.92, side);
    float line = (1.0 - smoothstep(0.03, 0.03 + 2.0 * pixel, abs(place.x - _TargetLine.x))) * _TargetLine.y;
    float body = 0.35 + 0.3 * (1.0 - side);
    vec3 color = mix(_Color.rgb, vec3(1.0), line * 0.85 + edge * 0.25);
    // Its own border is softened too: the picture on the track is seen enlarged where it meets the wheel.
    float inside = clamp((1.0 - side) / (4.0 * pixel), 0.0, 1.0);
    light = vec4(color, _Color.a * max(max(body, edge), line) * inside);
}
#endif
