// A thin ring of light, as a particle.
#state depth test
#state blend add
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy * 2.0 - 1.0;
    tint = color * _Color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    float r = length(place);
    float ring = exp(-900.0 * (r - 0.86) * (r - 0.86)) + 0.15 * smoothstep(0.3, 0.86, r) * (1.0 - smoothstep(0.86, 0.9, r));
    light = vec4(tint.rgb, tint.a * ring);
}
#endif
