// A faint wall above the rim, brightest at its top: where hands can take hold.
#state depth test
#state blend add
#include "include/object.glsl"

#ifdef VERTEX
out vec2 place;

void main()
{
    place = uv0.xy;
    vec3 at = vec3(position.x, position.y * 0.12, position.z);
    gl_Position = _ViewProjection * vec4((objectToWorld() * vec4(at, 1.0)).xyz, 1.0);
}
#else
in vec2 place;
out vec4 light;

void main()
{
    float near = 1.0 - smoothstep(0.25, 0.75, abs(place.x));
    float low = 1.0 - place.y;
    light = vec4(vec3(0.25, 0.42, 0.85), 0.22 * near * low * low);
}
#endif
