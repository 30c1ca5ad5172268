namespace Brenko.Engine;

/// <summary>Pictures that stand in texts between the letters.</summary>
[StoredType("SpriteAsset")]
public sealed class SpriteAsset : DataAsset
{
    public Texture? spriteSheet;
    public List<SpriteCharacter> spriteCharacterTable = [];

    [Stored] private Material? _material;

    private readonly Dictionary<string, int> _indexes = [];
    private bool _isIndexed;

    public Material? Material { get => _material.Alive() ?? UiMaterials.Image; set => _material = value; }

    /// <summary>-1 when there is no picture of that name.</summary>
    public int GetSpriteIndex(ReadOnlySpan<char> name)
    {
        if (!_isIndexed) UpdateLookupTables();
        return _indexes.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var index) ? index : -1;
    }

    /// <summary>After the table was changed.</summary>
    public void UpdateLookupTables()
    {
        _isIndexed = true;
        _indexes.Clear();
        for (var i = 0; i < spriteCharacterTable.Count; i++) _indexes.TryAdd(spriteCharacterTable[i].name, i);
    }

    /// <summary>One of its own with the same pictures, to be changed.</summary>
    public SpriteAsset Copy()
    {
        var copy = Create<SpriteAsset>(Name);
        new ObjectCopier().CopyFields(this, copy);
        return copy;
    }
}
