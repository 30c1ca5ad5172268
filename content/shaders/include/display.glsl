// Shapes of the display, in colours of a palette. _Slant leans them to the right.
#include "include/light.glsl"
#include "include/object.glsl"
#include "include/dome.glsl"

#ifdef VERTEX
uniform float _Slant;
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy;
    tint = color;
    vec3 leaning = position + vec3(position.y * _Slant, 0.0, 0.0);
    gl_Position = _ViewProjection * vec4(bendRoundPlayer((objectToWorld() * vec4(leaning, 1.0)).xyz), 1.0);
}
#else
#include "include/palette.glsl"
uniform float _Hud3DAlpha;
in vec2 place;
in vec4 tint;
#endif
