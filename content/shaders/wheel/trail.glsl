// The band that a held note draws behind the rim.
#state depth test
#state blend add
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy;
    tint = color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = vec4(tint.rgb, tint.a * sin(place.y * 3.14159) * (1.0 - place.x)); }
#endif
