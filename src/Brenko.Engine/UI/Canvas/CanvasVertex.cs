using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>A vertex of a canvas as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct CanvasVertex(in UiVertex v, uint element)
{
    public Vector3 position = v.position;
    public Color32 color = v.color;
    public Vector4 uv0 = v.uv0, uv1 = v.uv1, uv2 = v.uv2, uv3 = v.uv3;

    /// <summary>Where in the canvas's data stands what all vertices of its graphic share.</summary>
    public uint element = element;
}
