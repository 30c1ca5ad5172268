namespace Zelk.Rendering;

/// <summary>How notes look, and how those look that were taken out of play.</summary>
[StoredType("NoteRenderingPropertiesConfig")]
public sealed class NoteRenderingPropertiesConfig : DataAsset
{
    public NoteRenderingProperties valid = new();
    public NoteRenderingProperties invalid = new();
}
