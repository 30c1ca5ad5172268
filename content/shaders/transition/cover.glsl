// Covers the screen from the lower right corner with slanted strips that come one after the other, and leaves by the upper
// left. Their edges glow.
#state blend alpha
#property _Covered 0
#property _Uncovered 0
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform float _Covered;
uniform float _Uncovered;
uniform vec4 _ScreenSize;
out vec4 light;

const float STRIPS = 7.0;

// How far the front has passed this place: 0 at the front, more behind it.
float behind(float amount, float along, float delay)
{
    return amount * 1.6 - delay * 0.3 - along * 1.25;
}

void main()
{
    float aspect = _ScreenSize.x * _ScreenSize.w;
    vec2 at = vec2(place.x * aspect, place.y);
    // Along the way from corner to corner, and across it.
    vec2 way = normalize(vec2(-aspect, 1.0));
    vec2 fromCorner = at - vec2(aspect, 0.0);
    float along = dot(fromCorner, way) / length(vec2(aspect, 1.0));
    float across = dot(fromCorner, vec2(way.y, -way.x)) / length(vec2(aspect, 1.0)) + 0.5;
    float strip = floor(across * STRIPS);
    float delay = fract(sin(strip * 12.9898 + 4.0) * 43758.5453);

    float came = behind(_Covered, along, delay);
    float left = behind(_Uncovered, along, delay);
    float cover = smoothstep(0.0, 0.004, came) * (1.0 - smoothstep(0.0, 0.004, left));
    float edge = exp(-abs(came) * 90.0) * step(_Covered, 0.999) + exp(-abs(left) * 90.0) * step(0.001, _Uncovered);
    vec3 ground = mix(vec3(0.010, 0.005, 0.045), vec3(0.030, 0.014, 0.110), fract(across * STRIPS)) * (0.7 + 0.6 * delay);
    vec3 glow = vec3(0.42, 0.28, 1.5) * edge;
    light = vec4(ground + glow, max(cover, min(edge, 1.0)));
}
#endif
