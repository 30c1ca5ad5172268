// A bar of a waveform. The louder, the brighter: beats stand out of what sounds all the time.
#property _Quiet 0.13 0.11 0.42 0.7
#property _Loud 0.3 0.3 0.85 0.95
#include "include/object.glsl"

#ifdef VERTEX
out float loudness;

void main()
{
    vec3 at = worldPosition();
    loudness = abs(at.y / 128.0 - 1.0);
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Quiet;
uniform vec4 _Loud;
in float loudness;
out vec4 light;

void main() { light = mix(_Quiet, _Loud, smoothstep(0.1, 0.9, loudness)); }
#endif
