// Softens the steps of slanted edges in the finished picture: each step is followed to both its ends, and the pixels in
// between take as much from the other side as a straight line would cover.
#include "include/fullscreen.glsl"

#ifdef FRAGMENT
uniform sampler2D _MainTex;

// How many pixels an edge is followed to each side.
uniform float _Reach;
out vec4 shown;

float bright(vec2 at)
{
    return dot(textureLod(_MainTex, at, 0.0).rgb, vec3(0.299, 0.587, 0.114));
}

// The number of pixels to where the edge ends, and how much brighter it is there.
vec2 follow(vec2 from, vec2 along, float middle, float faintest)
{
    float difference = 0.0, pixels = 1.0;
    for (; pixels < _Reach; pixels += 1.0)
    {
        difference = bright(from + along * pixels) - middle;
        if (abs(difference) >= faintest) break;
    }
    return vec2(pixels, difference);
}

void main()
{
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec2 right = vec2(pixel.x, 0.0), up = vec2(0.0, pixel.y);
    float here = bright(place), n = bright(place + up), s = bright(place - up), e = bright(place + right), w = bright(place - right);
    float most = max(here, max(max(n, s), max(e, w))), least = min(here, min(min(n, s), min(e, w)));
    shown = vec4(textureLod(_MainTex, place, 0.0).rgb, 1.0);
    if (most - least < max(0.06, most * 0.15)) return;

    float ne = bright(place + up + right), nw = bright(place + up - right);
    float se = bright(place - up + right), sw = bright(place - up - right);
    float level = 2.0 * abs(n + s - 2.0 * here) + abs(nw + sw - 2.0 * w) + abs(ne + se - 2.0 * e);
    float upright = 2.0 * abs(e + w - 2.0 * here) + abs(nw + ne - 2.0 * n) + abs(sw + se - 2.0 * s);
    bool isLevel = level >= upright;
    vec2 across = isLevel ? up : right, along = isLevel ? right : up;
    float ahead = isLevel ? n : e, behind = isLevel ? s : w;
    if (abs(behind - here) > abs(ahead - here))
    {
        across = -across;
        ahead = behind;
    }

    // Between both rows, where the edge has the mean of them.
    float middle = (here + ahead) * 0.5, faintest = abs(ahead - here) * 0.25;
    vec2 from = place + across * 0.5;
    vec2 a = follow(from, along, middle, faintest), b = follow(from, -along, middle, faintest);
    vec2 near = a.x < b.x ? a : b;
    // Only the side that the line cuts off takes from the other.
    if ((near.y < 0.0) == (here < middle)) return;
    shown.rgb = textureLod(_MainTex, place + across * (0.5 - near.x / (a.x + b.x)), 0.0).rgb;
}
#endif
