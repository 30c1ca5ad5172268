// Light of all colours that runs through what is best.
uniform vec4 _Time;

vec3 rainbow(float place)
{
    return 0.62 + 0.38 * cos(6.2832 * (place + _Time.x * 0.6 + vec3(0.0, 0.333, 0.667)));
}
