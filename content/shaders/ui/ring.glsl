// A ring of up to four parts, clockwise from the top. _Vector4_PieValues says where each ends, from 0 to 1.
#state blend alpha
#property Color_13D33315 1 1 1 1
#property Color_F826E686 1 1 1 1
#property Color_12EC1C67 1 1 1 1
#property Color_D041B9CB 1 1 1 1
#property _Vector4_PieValues 1 1 1 1
#property _Vector1_PieTime 0
#property _Vector1_InnerRadius 0.5
#include "include/canvas.glsl"

#ifdef VERTEX
void main() { placeOnCanvas(); }
#else
uniform vec4 Color_13D33315;
uniform vec4 Color_F826E686;
uniform vec4 Color_12EC1C67;
uniform vec4 Color_D041B9CB;
uniform vec4 _Vector4_PieValues;
uniform float _Vector1_PieTime;
uniform float _Vector1_InnerRadius;

void main()
{
    vec2 place = vUv0.xy * 2.0 - 1.0;
    float radius = length(place);
    float angle = fract(atan(place.x, place.y) / 6.2831853);
    vec4 color = angle < _Vector4_PieValues.x ? Color_13D33315
        : angle < _Vector4_PieValues.y ? Color_F826E686
        : angle < _Vector4_PieValues.z ? Color_12EC1C67 : Color_D041B9CB;
    float face = below(max(radius - 1.0, _Vector1_InnerRadius - radius));
    // The parts sweep in while the time runs from 1 to 0.
    face *= step(angle, min(1.0 - _Vector1_PieTime, _Vector4_PieValues.w));
    paint(color.rgb, vColor.a * color.a * face);
}
#endif
