// Halves a glow and softens it: the middle and four corners between the pixels.
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
out vec4 light;

void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec3 sum = texture(_MainTex, place).rgb * 4.0;
    for (int i = 0; i < 4; i++) sum += texture(_MainTex, place + pixel * vec2((i & 1) * 2 - 1, (i >> 1) * 2 - 1)).rgb;
    light = vec4(sum / 8.0, 1.0);
}
#endif
