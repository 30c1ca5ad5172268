// What is brighter than the threshold, at a quarter of the size. Four samples between pixels see all sixteen.
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Threshold;
out vec4 light;

void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++)
    {
        vec3 sample_ = min(texture(_MainTex, place + pixel * vec2((i & 1) * 2 - 1, (i >> 1) * 2 - 1)).rgb, 16.0);
        float brightest = max(max(sample_.r, sample_.g), sample_.b);
        sum += sample_ * max(brightest - _Threshold, 0.0) / max(brightest, 0.0001);
    }
    light = vec4(sum * 0.25, 1.0);
}
#endif
