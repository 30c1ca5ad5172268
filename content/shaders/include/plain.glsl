// The plain way from a mesh to the screen. A surface learns its place from uv0, or from what its shader has defined as
// PLACE; where the shader has defined a TINT, the surface gets that, too.
#include "include/object.glsl"
#ifndef PLACE
#define PLACE uv0.xy
#endif

#ifdef VERTEX
out vec2 place;
#ifdef TINT
out vec4 tint;
#endif

void main()
{
    place = PLACE;
#ifdef TINT
    tint = TINT;
#endif
    gl_Position = _ViewProjection * vec4(worldPosition(), 1.0);
}
#else
in vec2 place;
#ifdef TINT
in vec4 tint;
#endif
#endif
