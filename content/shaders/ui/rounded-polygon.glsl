// A polygon of equal sides with a corner on top. uv0 is the place in the shape; uv2 is the number of sides, how far the
// corners lie from the middle before they are rounded, their radius, and the border.
#state blend alpha
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
#include "include/palette.glsl"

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
    paint(paletteLight(vColor.rgb), min(below(distance), below(-distance - vUv2.w)) * vColor.a);
}
#endif
