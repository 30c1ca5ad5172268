// Two skies and what lies between them. Their pictures show the whole way round from left to right, straight ahead in
// the middle, and from straight down to straight up. Stars and clouds come on top.
#state depth test
#state queue opaque
#property _CubeColor 1 1 1 1
#property _CubeColorB 1 1 1 1
#property _LerpToBAmount 0
#property _Stars 1
#include "include/world.glsl"
uniform mat4 _ViewProjection;

#ifdef VERTEX
out vec4 far;
out vec4 near;

void main()
{
    vec2 place = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
    mat4 toWorld = inverse(_ViewProjection);
    near = toWorld * vec4(place, -1.0, 1.0);
    far = toWorld * vec4(place, 1.0, 1.0);
    gl_Position = vec4(place, 0.999999, 1.0);
}
#else
uniform sampler2D _Cube;
uniform sampler2D _CubeB;
uniform vec4 _CubeColor;
uniform vec4 _CubeColorB;
uniform float _LerpToBAmount;
uniform float _Stars;
uniform float _SkyboxCloudsIntensity;
uniform sampler2D _SkyDistanceField;
uniform vec4 _ScreenSize;
// How far their hues reach, then hue, saturation and brightness.
uniform vec4 _SkyboxCloudsColorInfo;
in vec4 far;
in vec4 near;
out vec4 light;

float random(vec3 cell) { return fract(sin(dot(cell, vec3(12.9898, 78.233, 37.719))) * 43758.5453); }

float noise(vec3 at)
{
    vec3 cell = floor(at), f = fract(at);
    f = f * f * (3.0 - 2.0 * f);
    vec4 low = vec4(random(cell), random(cell + vec3(1, 0, 0)), random(cell + vec3(0, 1, 0)), random(cell + vec3(1, 1, 0)));
    cell.z += 1.0;
    vec4 high = vec4(random(cell), random(cell + vec3(1, 0, 0)), random(cell + vec3(0, 1, 0)), random(cell + vec3(1, 1, 0)));
    vec4 all = mix(low, high, f.z);
    return mix(mix(all.x, all.y, f.x), mix(all.z, all.w, f.x), f.y);
}

vec3 hueToColor(float hue) { return clamp(abs(fract(hue + vec3(0.0, 2.0 / 3.0, 1.0 / 3.0)) * 6.0 - 3.0) - 1.0, 0.0, 1.0); }

void main()
{
    vec3 view = normalize(far.xyz / far.w - near.xyz / near.w);
    vec3 up = upAt(_CameraPosition.xyz);
    vec3 ahead = normalize(cross(vec3(1.0, 0.0, 0.0), up));
    vec3 seen = vec3(view.x, dot(view, up), dot(view, ahead));

    vec2 place = vec2(atan(seen.x, seen.z) * 0.1591549 + 0.5, asin(clamp(seen.y, -1.0, 1.0)) * 0.3183099 + 0.5);
    vec3 a = textureLod(_Cube, place, 0.0).rgb * _CubeColor.rgb;
    vec3 b = textureLod(_CubeB, place, 0.0).rgb * _CubeColorB.rgb;
    vec3 color = mix(a, b, _LerpToBAmount);

#ifndef _REDUCE_EFFECT_QUALITY
    float above = smoothstep(-0.05, 0.35, seen.y);
    vec3 cell = seen * 70.0;
    float star = random(floor(cell));
    vec3 aside = fract(cell) - 0.5;
    float shine = smoothstep(0.985, 1.0, star) * smoothstep(0.16, 0.0, dot(aside, aside) * 2.2);
    color += vec3(0.75, 0.82, 1.0) * shine * above * _Stars * (0.35 + 0.25 * sin(_BeatTime.w * 1.7 + star * 900.0));

    // Each layer is turned, so that the grids under the noise don't show.
    const mat3 Turn = mat3(0.36, 0.48, -0.8, -0.8, 0.6, 0.0, 0.48, 0.64, 0.6);
    vec3 drift = Turn * (seen * vec3(2.2, 5.0, 2.2) + vec3(_BeatTime.w * 0.02, 0.0, 0.0)) + 7.3;
    vec3 finer = Turn * drift * 2.1;
    float cloud = noise(drift) * 0.55 + noise(finer) * 0.3 + noise(Turn * finer * 2.1) * 0.15;
    float hue = _SkyboxCloudsColorInfo.y + (cloud - 0.5) * _SkyboxCloudsColorInfo.x;
    vec3 tint = mix(vec3(1.0), hueToColor(hue), _SkyboxCloudsColorInfo.z) * _SkyboxCloudsColorInfo.w;
    color += tint * tint * smoothstep(0.45, 0.9, cloud) * smoothstep(-0.1, 0.25, seen.y) * _SkyboxCloudsIntensity;
#endif

    // Toward the horizon the sky melts into the air over the ground.
    float haze = textureLod(_SkyDistanceField, gl_FragCoord.xy * _ScreenSize.zw, 0.0).r;
    light = vec4(mix(color, _SceneFogColor.rgb, haze * haze), 1.0);
}
#endif
