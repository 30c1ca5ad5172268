namespace Zelk.Rendering;

/// <summary>How one kind of note is drawn.</summary>
public partial struct NoteTypeRenderingProperties
{
    public float alpha;
    public float quadAlpha;

    /// <summary>Which of the player's colours it has.</summary>
    public NoteColorType noteColorType;

    /// <summary>One for each part of the note's mesh.</summary>
    public Material?[]? meshMaterials;

    /// <summary>For each of the materials. It may be shorter: what is left over has no colour.</summary>
    public MaterialColoring?[]? materialColoring;

    /// <summary>For parts whose pattern turns by itself.</summary>
    public TurningPattern[]? angleOffsetSpeed;
    public QuadSettings quadSettings;
    [NotStored] private GameplayColorBlend? _colorBlend;

    public readonly GameplayColorBlend? ColorBlend => _colorBlend;

    public struct TurningPattern
    {
        public float speed;
        public float period;
    }

    /// <summary>The note's mark on the track; none without a material.</summary>
    public struct QuadSettings
    {
        public Material? material;
        public Vector2 size;
        public GameplayColorType color;
    }

    internal void UpdateColoring(Color colorMultiplier, int profileIndex)
    {
        _colorBlend ??= GameplayColorBlend.ColorBlendForNoteColorType(noteColorType, profileIndex);
        if (_colorBlend is null || meshMaterials is null) return;
        for (var i = 0; i < meshMaterials.Length; i++)
            if (meshMaterials[i] is { } material)
                materialColoring.GetElementOrDefault(i)?.UpdatePropertyBlocks(material, _colorBlend, colorMultiplier);
    }
}
