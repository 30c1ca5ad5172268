// The last step of a frame: light becomes what the screen shows.
#include "include/light.glsl"
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _BloomTex;

// Bloom, hurt, vignette.
uniform vec4 _Weights;
out vec4 shown;

// Leaves 0 to 1 alone, so that white stays white; what is above only pulls its colour toward white.
vec3 bend(vec3 light)
{
    float above = max(max(light.r, light.g), light.b) - 1.0;
    if (above <= 0.0) return light;
    return mix(light / (above + 1.0), vec3(1.0), 1.0 - exp(-above * 0.35));
}

void main()
{
    vec3 light = texture(_MainTex, place).rgb;
#ifdef BLOOM
    light += texture(_BloomTex, place).rgb * _Weights.x;
#endif
    vec2 aside = place - 0.5;
    float edge = smoothstep(0.25, 0.75, dot(aside, aside) * 2.0);
    light *= 1.0 - edge * _Weights.z;
    // What stands there can still be read.
    light = mix(light, vec3(0.22, 0.005, 0.02), edge * edge * _Weights.y * 0.5);
    // Half a step of noise hides the bands of dark gradients.
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
    shown = vec4(toScreen(bend(light)) + noise / 255.0, 1.0);
}
#endif
