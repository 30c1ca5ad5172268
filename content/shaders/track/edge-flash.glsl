// Light along both edges of the track, in time with the music, while little health is left.
#state depth test
#state blend add
#state queue transparent
#property _FlashAmount 0
#property _Color 1 0.82 0.86 1
#include "include/object.glsl"
#include "include/wheel-space.glsl"
#include "include/path.glsl"

#ifdef VERTEX
out float around;
out float along;

void main()
{
    along = position.z;
    vec3 bent = bendRoundWheel(vec3(position.xy, 0.0), around);
    gl_Position = _ViewProjection * vec4(alongPath(along * 16.0, bent), 1.0);
}
#else
uniform vec4 _Color;
uniform float _FlashAmount;
in float around;
in float along;
out vec4 light;

void main()
{
    // The track ends at 18.33 degrees.
    float aside = (abs(around) - 0.318) / 0.02;
    light = vec4(_Color.rgb, _FlashAmount * exp(-aside * aside) * (1.0 - smoothstep(0.6, 1.0, along)));
}
#endif
