// Nine pixels of a bell curve along one direction, read with five samples.
#property _Direction 1 0 0 0
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Direction;
out vec4 light;

void main()
{
    vec2 step_ = _Direction / vec2(textureSize(_MainTex, 0));
    vec3 sum = texture(_MainTex, place).rgb * 0.227027;
    sum += (texture(_MainTex, place + step_ * 1.384615).rgb + texture(_MainTex, place - step_ * 1.384615).rgb) * 0.316216;
    sum += (texture(_MainTex, place + step_ * 3.230769).rgb + texture(_MainTex, place - step_ * 3.230769).rgb) * 0.070270;
    light = vec4(sum, 1.0);
}
#endif
