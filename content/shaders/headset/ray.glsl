// The ray of a hand that points: bright in the middle, and gone at both edges.
#state depth test
#state blend add
#property _Alpha 1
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
uniform float _Alpha;
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    float side = abs(place.y * 2.0 - 1.0);
    light = vec4(tint.rgb, tint.a * _Alpha * (1.0 - side * side));
}
#endif
