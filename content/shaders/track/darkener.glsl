// Takes the light of the world away behind the track.
#state depth test
#state blend alpha
#state queue transparent
#property _Color 0 0 0 0.55
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;

void main()
{
    place = uv0.xy;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform vec4 _Color;
in vec2 place;
out vec4 light;

void main() { light = vec4(_Color.rgb, _Color.a * (1.0 - smoothstep(0.8, 1.0, place.y))); }
#endif
