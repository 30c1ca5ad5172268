// Polished metal among the interface. Vertex colours say how bright a place is (red) and how white (green). What mirrors
// itself in it stands still before the viewer, and a gleam runs across now and then.
#state blend alpha
#state cull back
#property _Color 1 1 1 1
#property _Alpha 1
#property _Gleam 1
#include "include/object.glsl"
#include "include/masks.glsl"

#ifdef VERTEX
out vec3 at;
out vec3 facing;
out vec2 place;
out vec4 shade;

void main()
{
    at = worldPosition();
    // As the viewer sees it: right, up, away.
    vec3 right = vec3(_ViewProjection[0][0], _ViewProjection[1][0], _ViewProjection[2][0]);
    vec3 up = vec3(_ViewProjection[0][1], _ViewProjection[1][1], _ViewProjection[2][1]);
    vec3 away = vec3(_ViewProjection[0][3], _ViewProjection[1][3], _ViewProjection[2][3]);
    vec3 n = worldNormal();
    facing = vec3(dot(n, normalize(right)), dot(n, normalize(up)), dot(n, normalize(away)));
    place = position.xy;
    shade = color;
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform vec4 _Color;
uniform float _Alpha;
uniform float _Gleam;
uniform vec4 _Time;
in vec3 at;
in vec3 facing;
in vec2 place;
in vec4 shade;
out vec4 light;

void main()
{
    if (isMasked(at)) discard;
    vec3 n = normalize(facing);
    // A bright window above to the left, a dim one below to the right.
    float lamp = max(dot(n, normalize(vec3(-0.55, 0.75, -0.5))), 0.0);
    float floorLight = max(dot(n, normalize(vec3(0.6, -0.7, -0.4))), 0.0);
    float metal = 0.16 + 0.95 * lamp * lamp + 0.22 * floorLight;
    float gleam = fract(_Time.x * 0.22) * 9.0 - 2.0 - place.x * 0.8 - place.y * 0.5;
    float white = shade.g + 0.55 * pow(lamp, 12.0) + 0.5 * _Gleam * exp(-gleam * gleam * 30.0) * shade.r;
    light = vec4(mix(_Color.rgb * metal * shade.r, vec3(1.25), clamp(white, 0.0, 1.0)), _Color.a * _Alpha * shade.a);
}
#endif
