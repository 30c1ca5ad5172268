// A picture that shines on a wall, a little brighter on each beat.
#state depth write
#property _Light 0.3
#include "include/object.glsl"
#include "include/world.glsl"

#ifdef VERTEX
out vec3 at;
out vec2 place;

void main()
{
    at = worldPosition();
    place = uv0.xy;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform sampler2D _MainTex;
uniform float _Light;
// Its alpha says how brightly things glow in this world now.
uniform vec4 _TrackReflectionColor;
in vec3 at;
in vec2 place;
out vec4 light;

void main()
{
    float shine = _Light * _TrackReflectionColor.a * mix(0.7, 1.0, pulse(_PulseTime, 3.0));
    light = vec4(throughFog(texture(_MainTex, place).rgb * shine, at), 1.0);
}
#endif
