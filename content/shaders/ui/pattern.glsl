// A part of the pattern behind panels: how bright it is stands in the red of its corners.
#include "include/object.glsl"

#ifdef VERTEX
out float bright;

void main()
{
    bright = color.r;
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in float bright;
out vec4 light;

void main() { light = vec4(bright, 0.0, 0.0, 1.0); }
#endif
