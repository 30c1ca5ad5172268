// Thin marks beside the lane where the music counts, bent round the wheel like everything on the track.
#state depth test
#state blend alpha
#property _Color 0.75 0.82 1 0.55
// The strip itself has edges of this colour, and so many times as wide as usual.
#property _EdgeColor 0.55 0.65 1 1
#include "include/object.glsl"
#include "include/wheel-space.glsl"

#ifdef VERTEX
out vec4 shade;

void main()
{
    float angle;
    vec3 at = (objectToWorld() * vec4(bendRoundWheel(position, angle), 1.0)).xyz;
    shade = color;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
in vec4 shade;
out vec4 light;

void main() { light = vec4(_Color.rgb * shade.r, _Color.a); }
#endif
