// Nine pixels of a bell curve along one direction, read with five samples.
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Direction;
out vec4 light;

void main()
{
    vec3 sum = texture(_MainTex, place).rgb * 0.227027;
    sum += (texture(_MainTex, place + _Direction * 1.384615).rgb + texture(_MainTex, place - _Direction * 1.384615).rgb) * 0.316216;
    sum += (texture(_MainTex, place + _Direction * 3.230769).rgb + texture(_MainTex, place - _Direction * 3.230769).rgb) * 0.070270;
    light = vec4(sum, 1.0);
}
#endif
