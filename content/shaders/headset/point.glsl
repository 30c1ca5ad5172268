// Where a hand touches, and the flash from the hand to there.
#state depth test
#state blend add
#property _Color 0.6 0.8 1.4 1
#property _Alpha 1
#include "include/object.glsl"

#ifdef VERTEX
uniform vec4 _CameraPosition;
out float rim;
out vec2 place;

void main()
{
    vec3 at = worldPosition();
    rim = 1.0 - abs(dot(worldNormal(), normalize(_CameraPosition.xyz - at)));
    place = uv0.xy;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
uniform float _Alpha;
in float rim;
in vec2 place;
out vec4 light;

void main()
{
    light = vec4(_Color.rgb * (0.4 + 0.9 * rim), _Alpha * _Color.a);
}
#endif
