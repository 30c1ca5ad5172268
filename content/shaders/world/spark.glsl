// Light in the colour that the world's own colouring lends to it: a soft round speck, or what the corners say.
#state depth test
#state blend add
#property _Softness 1
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;
out vec4 tint;

void main()
{
    place = uv0.xy;
    tint = color * _Color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform float _Softness;
uniform vec4 _TrackReflectionColor;
in vec2 place;
in vec4 tint;
out vec4 light;

void main()
{
    // Below 0 there is no disc.
    float disc = _Softness < 0.0 ? 1.0 : smoothstep(0.0, max(_Softness, 0.02), 1.0 - length(place * 2.0 - 1.0));
    light = vec4(tint.rgb * _TrackReflectionColor.rgb, tint.a * disc);
}
#endif
