// Tiles that rise with two height maps, with what moves above them, and with the music. Near the track the ground stays
// low, so that it never hides a note.
#state depth write
#property _HeightScale 1
#property _HeightScale2 1
#property _Valley 2.5 9 0 0
#property _Grain 0.05
#property _EdgeColor 0 0 0 0
#property _Reach 20 50 0 0
#include "include/object.glsl"
#include "include/world.glsl"
uniform float _LerpToBAmount;
// From where beside the track the ground rises, and to where.
uniform vec4 _Valley;
// How far the ground lies beside the track, and ahead: there it melts into the air.
uniform vec4 _Reach;

#ifdef VERTEX
uniform sampler2D _HeightMap;
uniform sampler2D _HeightMapB;
uniform sampler2D _HeightMap2;
uniform vec4 _HeightMap2_ST;
uniform vec4 _HeightMapSpeed;
uniform float _HeightScale;
uniform float _HeightScale2;
uniform float _HeightOffset;
uniform vec4 _HeightOffsetOverDistance;
uniform float _ZOffset;
uniform float _UnwrappedDistance;
// The size of the height map's hills.
uniform float _Grain;
#ifdef USE_SPECTRUM_DATA
uniform samplerBuffer _SpectrumBands;
uniform float _GlobalEqualizerOpacity;
#endif
out vec3 at;
out vec2 flat_;
out float high;
out float wave;
out float band;
out vec2 place;

void main()
{
    vec2 tile = uv1.xy + vec2(0.0, _ZOffset);
    flat_ = uv0.xy + vec2(0.0, _ZOffset);
    place = vec2(abs(tile.x), tile.y - _UnwrappedDistance);
    vec2 grain = tile * _Grain;
    float hills = mix(textureLod(_HeightMap, grain + _HeightMapSpeed.xy * _BeatTime.w, 0.0).r,
        textureLod(_HeightMapB, grain + _HeightMapSpeed.zw * _BeatTime.w, 0.0).r, _LerpToBAmount);
    float beside = smoothstep(_Valley.x, _Valley.y, abs(tile.x));
    wave = textureLod(_HeightMap2, uv1.xy * _HeightMap2_ST.xy + _HeightMap2_ST.zw, 0.0).r;
    // However much is hit at once, the ground never hides what stands on it.
    wave = 1.0 - exp(-wave);
    high = hills * beside;
    band = 0.0;
#ifdef USE_SPECTRUM_DATA
    // Low tones near the track, high ones outside.
    int tone = int(clamp(abs(tile.x) * 9.0 + hills * 24.0, 0.0, 255.0));
    band = texelFetch(_SpectrumBands, tone).r * smoothstep(0.8, 3.0, abs(tile.x)) * _GlobalEqualizerOpacity;
#endif
    float ahead = smoothstep(_HeightOffsetOverDistance.y, _HeightOffsetOverDistance.z, place.y);
    float height = high * _HeightScale + (wave * 0.45 + band * 0.6) * _HeightScale2;
    at = (objectToWorld() * vec4(position + normal * height * color.r, 1.0)).xyz;
    at += worldNormal() * (_HeightOffset + _HeightOffsetOverDistance.x * ahead);
    gl_Position = _ViewProjection * vec4(at, 1.0);
}
#else
uniform sampler2D _MatCapTex;
uniform sampler2D _MatCapTex2;
uniform sampler2D _MatCapTexB;
uniform sampler2D _MatCapTexB2;
uniform sampler2D _SpectrumColoursTex;
uniform sampler2D _SpectrumColoursTexB;
uniform vec4 _EdgeColor;
in vec3 at;
in vec2 flat_;
in float high;
in float wave;
in float band;
in vec2 place;
out vec4 light;

void main()
{
    vec3 normal = normalize(cross(dFdx(at), dFdy(at)));
    if (dot(normal, at - _CameraPosition.xyz) > 0.0) normal = -normal;
    vec2 shade = roundShade(normal, at);
#ifdef _REDUCE_EFFECT_QUALITY
    vec3 a = textureLod(_MatCapTex, shade, 0.0).rgb, b = textureLod(_MatCapTexB, shade, 0.0).rgb;
#else
    float top = clamp(high * 1.2, 0.0, 1.0);
    vec3 a = mix(texture(_MatCapTex, shade).rgb, texture(_MatCapTex2, shade).rgb, top);
    vec3 b = mix(texture(_MatCapTexB, shade).rgb, texture(_MatCapTexB2, shade).rgb, top);
#endif
    vec3 color = mix(a, b, _LerpToBAmount) * lightOn(normal);

#ifndef _REDUCE_EFFECT_QUALITY
    // The music lights up what it lifts.
    vec2 tone = vec2(clamp(abs(flat_.x) * 0.08, 0.0, 1.0), 0.5);
    vec3 glow = mix(texture(_SpectrumColoursTex, tone).rgb, texture(_SpectrumColoursTexB, tone).rgb, _LerpToBAmount);
    color += glow * (wave * 0.6 + band * 0.35);
#endif
    vec2 line = abs(fract(flat_) - 0.5);
    float pixel = max(fwidth(flat_.x) + fwidth(flat_.y), 0.0001);
    color += _EdgeColor.rgb * smoothstep(0.5 - 0.012 - pixel, 0.5, max(line.x, line.y)) * clamp(0.06 / pixel, 0.0, 1.0);
    color = mix(throughFog(color, at), _SceneFogColor.rgb, smoothstep(0.6, 0.95, max(place.x / _Reach.x, place.y / _Reach.y)));
    // Calm and dark behind the track, where notes are read.
    light = vec4(color * mix(0.3, 1.0, smoothstep(0.8, 5.0, place.x)), 1.0);
}
#endif
