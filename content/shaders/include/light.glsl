// Colours are written as a screen shows them; everything is drawn as light.
vec3 toLight(vec3 shown)
{
    return mix(shown / 12.92, pow((shown + 0.055) / 1.055, vec3(2.4)), step(0.04045, shown));
}

vec3 toScreen(vec3 light)
{
    return mix(light * 12.92, 1.055 * pow(max(light, 0.0), vec3(1.0 / 2.4)) - 0.055, step(0.0031308, light));
}
