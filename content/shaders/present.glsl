// The last step of a frame: light becomes what the screen shows.
#include "include/light.glsl"

#ifdef VERTEX
out vec2 place;

void main()
{
    place = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
    gl_Position = vec4(place * 2.0 - 1.0, 0.0, 1.0);
}
#else
uniform sampler2D _MainTex;
in vec2 place;
out vec4 shown;

void main()
{
    shown = vec4(toScreen(min(texture(_MainTex, place).rgb, 1.0)), 1.0);
}
#endif
