// The track: the picture of its marks, and the skin's pattern under them, on a dark strip with bright edges.
#state depth write
#state blend alpha
#state queue transparent
#property _TrackTexture_ST 1 1 0 0
#property _TrackMaskTexture_ST 1 1 0 0
#property _PatternMap_ST 1 1 0 0
#property _PatternParams 0 0 0 0
#property _PatternOpacity 0
#property _Alpha 1
#property _TrackRenderRange 2 1 0 0
#property _BaseColor 0.008 0.009 0.023 1
// Its last part says how wide the edges are.
#property _EdgeColor 0.55 0.65 1.0 1
#include "include/object.glsl"
#include "include/light.glsl"

#ifdef VERTEX
out vec2 place;
out vec3 facing;

void main()
{
    place = uv0.xy;
    facing = worldNormal();
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
uniform sampler2D _TrackTexture;
uniform sampler2D _TrackMaskTexture;
uniform sampler2D _PatternMap;
uniform vec4 _TrackTexture_ST;
uniform vec4 _TrackMaskTexture_ST;
uniform vec4 _PatternMap_ST;
// How far notes darken the pattern, its turn of hue, its saturation, how much of it is seen.
uniform vec4 _PatternParams;
uniform float _PatternOpacity;
uniform float _Alpha;
uniform vec4 _TrackRenderRange;
uniform vec4 _BaseColor;
uniform vec4 _EdgeColor;
in vec2 place;
in vec3 facing;
out vec4 light;

vec3 turnHue(vec3 color, float amount)
{
    float angle = amount * 6.2831853;
    vec3 axis = vec3(0.57735);
    return color * cos(angle) + cross(axis, color) * sin(angle) + axis * dot(axis, color) * (1.0 - cos(angle));
}

void main()
{
    vec3 marks = texture(_TrackTexture, place * _TrackTexture_ST.xy + _TrackTexture_ST.zw).rgb;
    vec3 glow = texture(_TrackMaskTexture, place * _TrackMaskTexture_ST.xy + _TrackMaskTexture_ST.zw).rgb;

    vec3 pattern = texture(_PatternMap, place * _PatternMap_ST.xy + _PatternMap_ST.zw).rgb;
    pattern = turnHue(mix(vec3(dot(pattern, vec3(0.3, 0.6, 0.1))), pattern, _PatternParams.z), _PatternParams.y);
    pattern *= _PatternOpacity * _PatternParams.w * mix(_PatternParams.x, 1.0, exp(-4.0 * dot(glow, vec3(1.0))));

    // Near the edge the strip thins out into a bright line.
    float side = abs(place.x * 2.0 - 1.0);
    float pixel = max(fwidth(side), 0.0001);
    float width = _EdgeColor.a;
    float edge = smoothstep(1.0 - 0.022 * width - pixel, 1.0 - 0.022 * width + 0.01, side);
    float bloom = pow(side, 14.0 / width) * 0.12 * width;

    float far = 1.0 - smoothstep(0.82, 1.0, place.y);
    // The marks stay darker than the notes that ride over them.
    vec3 color = _BaseColor.rgb + pattern + marks * 0.62 + glow * 0.35 + _EdgeColor.rgb * (edge * 0.9 + bloom);
    float alpha = max(_BaseColor.a * _Alpha, edge) * far;
    float covered = clamp(max(max(marks.r, marks.g), marks.b) + edge, 0.0, 1.0);
    light = vec4(color, mix(alpha, far, covered));
}
#endif
