// A texture times a colour, untouched by light.
#state depth write
#property _MainTex_ST 1 1 0 0
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
uniform vec4 _MainTex_ST;
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = color * _Color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform sampler2D _MainTex;
in vec2 place;
in vec4 tint;
out vec4 light;

void main() { light = texture(_MainTex, place) * tint; }
#endif
