// Of the track's picture, what is bright enough to glow.
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
out vec4 light;

void main()
{
    vec3 color = texture(_MainTex, place).rgb;
    float brightest = max(max(color.r, color.g), color.b);
    light = vec4(color * smoothstep(0.12, 0.5, brightest), 1.0);
}
#endif
