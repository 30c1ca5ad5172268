// A texture times a colour.
#property _MainTex_ST 1 1 0 0
#instanced _Color 1 1 1 1
#define PLACE uv0.xy * _MainTex_ST.xy + _MainTex_ST.zw
#define TINT color * _Color
uniform vec4 _MainTex_ST;
#include "include/plain.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
out vec4 light;

void main() { light = texture(_MainTex, place) * tint; }
#endif
