// The square of side 2 lies on the screen wherever its object is: centre and size as parts of the screen.
uniform vec4 _QuadPosition;
#ifdef VERTEX
layout(location = 0) in vec3 position;
out vec2 place;

void main()
{
    place = position.xy * 0.5;
    gl_Position = vec4((_QuadPosition.xy + place * _QuadPosition.zw) * 2.0 - 1.0, 0.0, 1.0);
}
#else
in vec2 place;

// In pixels.
vec2 sizeOnScreen() { return 1.0 / max(abs(vec2(dFdx(place.x), dFdy(place.y))), 0.00001); }

float shorterScreenSide(vec2 sizeOfQuad)
{
    vec2 screen = sizeOfQuad / max(_QuadPosition.zw, 0.00001);
    return min(screen.x, screen.y);
}

// How far a point lies inside of a box with round corners, in pixels; negative outside.
float insideRoundBox(vec2 at, vec2 size, float corner)
{
    vec2 beyond = abs(at) * size - size * 0.5 + corner;
    return corner - length(max(beyond, 0.0)) - min(max(beyond.x, beyond.y), 0.0);
}
#endif
