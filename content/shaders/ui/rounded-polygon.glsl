// A polygon of equal sides with a corner on top. uv0 is the place in the shape; uv2 is the number of sides, how far the
// corners lie from the middle before they are rounded, their radius, and the border. Where uv1.z is set the polygon fills
// clockwise, ten of uv1.x to a round, and shines more with each round.
#state blend alpha
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
#include "include/palette.glsl"

float filled()
{
    if (vUv1.z <= 0.0) return 1.0;
    float turn = fract(atan(vUv0.x, vUv0.y) / 6.2831853);
    float rounds = vUv1.x / 10.0;
    float last = clamp((fract(rounds) - turn) * 6.2831853 * length(vUv0.xy), 0.0, 1.0);
    return 0.2 + 0.8 * (floor(rounds) + last);
}

void main()
{
    float sector = 6.2831853 / max(vUv2.x, 2.01);
    // Both halves are the same, so that half a side more closes below.
    float angle = abs(atan(vUv0.x, vUv0.y));
    float fromMiddle = angle - (floor(angle / sector) + 0.5) * sector;
    vec2 place = length(vUv0.xy) * vec2(cos(fromMiddle), abs(sin(fromMiddle)));
    vec2 corner = vUv2.y * vec2(cos(sector * 0.5), sin(sector * 0.5));
    float outside = place.y > corner.y ? length(place - corner) : place.x - corner.x;
    float distance = (place.x > corner.x ? abs(outside) : place.x - corner.x) - vUv2.z;
    paint(paletteLight(vColor.rgb) * filled(), min(below(distance), below(-distance - vUv2.w)) * vColor.a);
}
#endif
