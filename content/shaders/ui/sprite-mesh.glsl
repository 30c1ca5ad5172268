// A sprite on a mesh in the world, in a colour of a palette.
#state blend alpha
#state depth test
#include "include/light.glsl"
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
#include "include/palette.glsl"
uniform sampler2D _MainTex;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = texture(_MainTex, place) * vec4(paletteLight(tint.rgb), tint.a); }
#endif
