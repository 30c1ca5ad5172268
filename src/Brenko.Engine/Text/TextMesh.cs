namespace Brenko.Engine;

/// <summary>The part of a text that is drawn with one material and one texture.</summary>
public sealed class TextMesh
{
    public Material? Material { get; set; }

    public Texture? Texture { get; set; }

    /// <summary>Four vertices for each character.</summary>
    public MeshBuilder Mesh { get; } = new();
}
