// A ring, painted into the height map.
#state blend add
#property _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy * 2.0 - 1.0;
    tint = color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform vec4 _Color;
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    float away = length(place);
    float ring = smoothstep(0.55, 0.8, away) * smoothstep(1.0, 0.85, away);
    light = vec4(_Color.rgb * tint.rgb * tint.a * ring, 1.0);
}
#endif
