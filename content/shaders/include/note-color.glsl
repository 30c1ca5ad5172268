// The colours of the notes by their number: 1 and 2 are the player's two, 3 is that of beats, 4 and 5 are those of spins
// to the left and to the right, 6 is that of scratches. Halves lie between.
#include "include/light.glsl"
uniform samplerBuffer _NoteColorsBuffer;

vec3 noteColor(int index) { return toLight(texelFetch(_NoteColorsBuffer, index).rgb); }

vec3 noteColor(float index)
{
    vec3 lower = texelFetch(_NoteColorsBuffer, int(floor(index))).rgb;
    vec3 upper = texelFetch(_NoteColorsBuffer, int(ceil(index))).rgb;
    return toLight(mix(lower, upper, fract(index)));
}
