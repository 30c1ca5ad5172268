// Covers everything but a window with round corners. uv0 is the place from the middle of the window and its size; uv2 is
// how much of the cover lies over the window too, the radius of the corners and the width of the soft edge.
#state blend alpha
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
void main()
{
    vec2 beyond = abs(vUv0.xy) - vUv0.zw * 0.5 + vUv2.y;
    float distance = length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - vUv2.y;
    float cover = smoothstep(0.0, 1.0, clamp(distance / max(vUv2.z, fwidth(distance)) + 0.5, 0.0, 1.0));
    paint(toLight(vColor.rgb), vColor.a * mix(vUv2.x, 1.0, cover));
}
#endif
