// The pointer: a slanted arrow head with a bright edge. _MousePosition is its tip and its size, as parts of the screen.
#state blend alpha
#property _MousePosition 0.5 0.5 0.02 0.04

#ifdef VERTEX
layout(location = 0) in vec3 position;
uniform vec4 _MousePosition;
out vec2 place;

void main()
{
    place = vec2(position.x, 1.0 - position.y);
    // The tip lies in the upper left corner of the quad.
    vec2 corner = _MousePosition.xy + vec2(position.x, position.y - 1.0) * _MousePosition.zw * 1.5;
    gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}
#else
in vec2 place;
out vec4 light;

float sideOf(vec2 p, vec2 a, vec2 b)
{
    vec2 way = normalize(b - a);
    return dot(p - a, vec2(way.y, -way.x));
}

void main()
{
    vec2 tip = vec2(0.06, 0.04), low = vec2(0.06, 0.86), notch = vec2(0.30, 0.62), right = vec2(0.66, 0.60);
    float upper = max(-sideOf(place, tip, low), sideOf(place, tip, right));
    float lower = -max(sideOf(place, low, notch), sideOf(place, notch, right));
    float outside = max(upper, lower);
    float soft = fwidth(outside);
    float shape = 1.0 - smoothstep(-soft, soft, outside);
    float edge = smoothstep(-0.075 - soft, -0.075 + soft, outside);
    light = vec4(mix(vec3(0.16, 0.07, 0.85), vec3(1.6), edge), shape);
}
#endif
