// A ring, painted into the height map.
#state blend add
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy * 2.0 - 1.0;
    tint = _Color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    float away = length(place);
    float ring = smoothstep(0.55, 0.8, away) * smoothstep(1.0, 0.85, away);
    light = vec4(tint.rgb * tint.a * ring, 1.0);
}
#endif
