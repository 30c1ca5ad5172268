namespace Brenko.Engine;

/// <summary>A text as it was laid out last. Its arrays are longer than their counts.</summary>
public sealed class TextInfo
{
    public CharacterInfo[] characterInfo = new CharacterInfo[8];
    public LineInfo[] lineInfo = new LineInfo[2];

    private readonly List<TextMesh> _meshes = [];

    public int CharacterCount { get; internal set; }

    public int LineCount { get; internal set; }

    /// <summary>How many meshes are in use. The first one holds the letters.</summary>
    public int MaterialCount { get; private set; }

    public List<LinkInfo> Links { get; } = [];

    public IReadOnlyList<TextMesh> Meshes => _meshes;

    /// <summary>How large the text is, laid out in its rectangle.</summary>
    public Vector2 RenderedSize { get; internal set; }

    internal bool IsMissingGlyphs { get; set; }

    /// <summary>A word was wider than the text may be.</summary>
    internal bool HasBrokenWord { get; set; }

    internal void ClearMeshes()
    {
        for (var i = 0; i < MaterialCount; i++) _meshes[i].Mesh.Clear();
        MaterialCount = 0;
        IsMissingGlyphs = false;
    }

    internal int FindMesh(Material? material, Texture? texture)
    {
        for (var i = 0; i < MaterialCount; i++)
            if (_meshes[i].Material == material && _meshes[i].Texture == texture) return i;
        if (_meshes.Count == MaterialCount) _meshes.Add(new TextMesh());
        _meshes[MaterialCount].Material = material;
        _meshes[MaterialCount].Texture = texture;
        return MaterialCount++;
    }

    internal ref CharacterInfo AddCharacter()
    {
        if (CharacterCount == characterInfo.Length) Array.Resize(ref characterInfo, CharacterCount * 2);
        return ref characterInfo[CharacterCount++];
    }

    internal ref LineInfo AddLine()
    {
        if (LineCount == lineInfo.Length) Array.Resize(ref lineInfo, LineCount * 2);
        return ref lineInfo[LineCount++];
    }
}
