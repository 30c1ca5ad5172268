// What everything on a canvas shares. A vertex knows the number of its graphic; place, tint and mask of the graphic
// stand in a buffer, six vectors for each.
#include "include/light.glsl"

#ifdef VERTEX
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;
layout(location = 2) in vec4 uv0;
layout(location = 3) in vec4 uv1;
layout(location = 4) in vec4 uv2;
layout(location = 5) in vec4 uv3;
layout(location = 6) in uint element;

uniform samplerBuffer _CanvasElements;
uniform mat4 _ObjectToWorld;
uniform mat4 _ViewProjection;

out vec4 vColor;
out vec4 vUv0;
out vec4 vUv1;
out vec2 vCanvas;
flat out vec4 vUv2;
flat out vec4 vTint;
flat out vec4 vClip;
flat out vec2 vSoftness;

void placeOnCanvas()
{
    int first = int(element) * 6;
    vec4 local = vec4(position, 1.0);
    vec3 place = vec3(
        dot(texelFetch(_CanvasElements, first), local),
        dot(texelFetch(_CanvasElements, first + 1), local),
        dot(texelFetch(_CanvasElements, first + 2), local));
    vTint = texelFetch(_CanvasElements, first + 3);
    vClip = texelFetch(_CanvasElements, first + 4);
    vSoftness = texelFetch(_CanvasElements, first + 5).xy;
    vCanvas = place.xy;
    vColor = color;
    vUv0 = uv0;
    vUv1 = uv1;
    vUv2 = uv2;
    gl_Position = _ViewProjection * (_ObjectToWorld * vec4(place, 1.0));
}
#else
in vec4 vColor;
in vec4 vUv0;
in vec4 vUv1;
in vec2 vCanvas;
flat in vec4 vUv2;
flat in vec4 vTint;
flat in vec4 vClip;
flat in vec2 vSoftness;

out vec4 light;

// How much the masks leave: 1 inside, fading out over their soft edge.
float insideMask()
{
    vec2 inward = min(vCanvas - vClip.xy, vClip.zw - vCanvas);
    vec2 shares = clamp(inward / max(vSoftness, 0.0001), 0.0, 1.0);
    return shares.x * shares.y;
}

// How much of a pixel lies where the distance is below 0.
float below(float distance)
{
    return clamp(0.5 - distance / max(fwidth(distance), 0.00001), 0.0, 1.0);
}

void paint(vec3 color, float alpha)
{
    alpha *= vTint.a * insideMask();
    if (alpha <= 0.0) discard;
    light = vec4(color * vTint.rgb, alpha);
}
#endif
