// Colours of palettes. Red holds the place of a colour in the shared buffer, green how far to blend into the next one,
// blue how bright it is. Each entry is two vectors: the colour, and values for effects.
uniform samplerBuffer _GlobalPaletteColors;

vec3 paletteLight(vec3 coordinate)
{
    int slot = int(coordinate.r * 255.0 + 0.5);
    float blend = floor(coordinate.g * 255.0 + 0.5) / 256.0;
    vec3 from = texelFetch(_GlobalPaletteColors, slot * 2).rgb;
    vec3 to = texelFetch(_GlobalPaletteColors, slot * 2 + 2).rgb;
    return toLight(mix(from, to, blend)) * coordinate.b;
}
