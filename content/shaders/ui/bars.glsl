// A bar that fills from its foot. uv1 holds the place in the bar, its width, and how high it is filled.
#state blend alpha
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
#ifdef USE_PALETTE
#include "include/palette.glsl"
#endif

// To a standing rectangle with round ends.
float distanceTo(vec2 place, vec2 size)
{
    float radius = min(min(size.x, size.y) * 0.5, 3.0);
    vec2 q = abs(place - size * 0.5) - size * 0.5 + radius;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}

void main()
{
#ifdef USE_PALETTE
    // Blue tells how clean the play was there.
    vec3 color = paletteLight(vec3(vColor.rg, mix(0.4, 1.0, vColor.b)));
#else
    vec3 color = toLight(vColor.rgb);
#endif
    float face = below(distanceTo(vUv1.xy, vUv1.zw));
    paint(color, vColor.a * face);
}
#endif
