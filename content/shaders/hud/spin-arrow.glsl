// An arrow bent round the rim of the wheel, which points to the left. Light runs along it to its tip.
#state depth test
#state blend alpha
#property _Progress 0
#property _Alpha 1
#property _NoteColorIndex 4
#include "include/plain.glsl"
#include "include/note-color.glsl"

#ifdef FRAGMENT
uniform float _Progress;
uniform float _Alpha;
uniform float _NoteColorIndex;
out vec4 light;

// Half its width at a place along it: a band that grows from its tail, and a head.
float halfWidth(float along)
{
    const float Head = 0.83;
    return along < Head ? 0.17 * smoothstep(0.0, 0.5, along) : 0.42 * (1.0 - along) / (1.0 - Head);
}

void main()
{
    float fromMiddle = abs(place.y - 0.5);
    float along = (place.x - 0.02) / 0.96;
    float inside = halfWidth(along) - fromMiddle;
    float soft = fwidth(fromMiddle) + 0.001;
    float shape = smoothstep(-soft, soft, inside);
    // The wheel below it has colours of its own.
    float shade = smoothstep(-0.12, 0.0, inside) * 0.75;
    vec3 color = noteColor(int(_NoteColorIndex + 0.5));
    float front = exp(-12.0 * abs(along - _Progress * 1.3));
    color = mix(color * 1.3, vec3(1.5), 0.04 + 0.6 * front);
    light = vec4(color * shape, max(shape, shade) * _Alpha * smoothstep(0.0, 0.25, along));
}
#endif
