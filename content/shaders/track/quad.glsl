// Flat marks in the track's picture, each instance with a colour of its own.
#state blend alpha
#instanced _Color 1 1 1 1
#include "include/object.glsl"

#ifdef VERTEX
out vec4 tint;

void main()
{
    tint = color * _Color;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec4 tint;
out vec4 light;

void main() { light = tint; }
#endif
