// The colours of the notes by their number: 1 and 2 are the player's two, 3 is that of beats. Halves lie between.
#include "include/light.glsl"
uniform samplerBuffer _NoteColorsBuffer;

vec3 noteColor(float index)
{
    vec3 lower = texelFetch(_NoteColorsBuffer, int(floor(index))).rgb;
    vec3 upper = texelFetch(_NoteColorsBuffer, int(ceil(index))).rgb;
    return toLight(mix(lower, upper, fract(index)));
}
