// The light that a note throws on the track: strongest in the middle, and drawn out along the track.
#state blend add
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec4 tint;
out vec2 place;

void main()
{
    tint = color * _Color;
    place = position.xy;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec4 tint;
in vec2 place;
out vec4 light;

void main()
{
    float across = exp(-6.0 * place.x * place.x);
    float along = exp(-9.0 * place.y * place.y);
    light = vec4(tint.rgb, tint.a * across * along);
}
#endif
