// A part of the rim as one particle: soft across, fading towards its ends.
#state depth test
#state blend add
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy;
    tint = color * _Color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    float ends = smoothstep(0.0, 0.12, min(place.x, 1.0 - place.x));
    light = vec4(tint.rgb, tint.a * ends * sin(place.y * 3.14159));
}
#endif
