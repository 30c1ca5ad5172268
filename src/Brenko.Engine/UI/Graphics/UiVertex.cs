namespace Brenko.Engine;

/// <summary>
/// A corner of a mesh on a canvas. What colour and texture coordinates mean is between the graphic and its shader:
/// palette-coloured ones keep a palette position in red and green.
/// </summary>
public struct UiVertex
{
    /// <summary>White, facing the viewer.</summary>
    public static readonly UiVertex Default = new()
    {
        color = Color32.White,
        normal = new Vector3(0f, 0f, -1f),
        tangent = new Vector4(1f, 0f, 0f, -1f),
    };

    public Vector3 position;
    public Vector3 normal;
    public Vector4 tangent;
    public Color32 color;
    public Vector4 uv0, uv1, uv2, uv3;
}
