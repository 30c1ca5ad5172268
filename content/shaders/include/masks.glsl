// Meshes among the interface end at its masks: between two planes across, and two up and down.
#property _ClipPlaneMin 1 0 0 -10000
#property _ClipPlaneMax 1 0 0 10000
#property _ClipPlane2Min 0 1 0 -10000
#property _ClipPlane2Max 0 1 0 10000
uniform vec4 _ClipPlaneMin;
uniform vec4 _ClipPlaneMax;
uniform vec4 _ClipPlane2Min;
uniform vec4 _ClipPlane2Max;

// The planes of a pair face the same way.
bool isMasked(vec3 at)
{
    vec4 p = vec4(at, 1.0);
    return dot(_ClipPlaneMin, p) * dot(_ClipPlaneMax, p) > 0.0 || dot(_ClipPlane2Min, p) * dot(_ClipPlane2Max, p) > 0.0;
}
