// Adds a wide glow to the narrower one that it came from, as a soft tent over nine places.
#state blend add
#property _Spread 0.65
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Spread;
out vec4 light;

void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = vec3(0.0);
    for (int x = -1; x <= 1; x++)
    for (int y = -1; y <= 1; y++)
        sum += texture(_MainTex, place + pixel * vec2(x, y)).rgb * float((2 - abs(x)) * (2 - abs(y)));
    light = vec4(sum / 16.0, _Spread);
}
#endif
