namespace Zelk.Rendering;

/// <summary>A gradient whose colours are slots of the player's colours.</summary>
[StoredType("GameplayColorGradient")]
public sealed class GameplayColorGradient : DataAsset
{
    private sealed class NoteColorGradient
    {
        public int ChangeCountForColor;
        public Gradient? Gradient;
    }

    public Gradient.Mode gradientMode;

    /// <summary>For each colour key of the base gradient. The last one goes on.</summary>
    public GameplayColorType[] colorsToUse = [];

    /// <summary>Gives the places and the opacity.</summary>
    public Gradient baseGradient = new();
    [NotStored] private readonly Dictionary<(int Profile, NoteColorType Type), NoteColorGradient> _cachedGradients = [];

    /// <summary>The gradient in today's colours; the same object until they change.</summary>
    public Gradient GetBlendedGradient(NoteColorType type, int profile)
    {
        if (!_cachedGradients.TryGetValue((profile, type), out var entry))
            _cachedGradients[(profile, type)] = entry = new NoteColorGradient();
        if (!GameplayColorBlender.CheckColorChangeCount(ref entry.ChangeCountForColor, type) && entry.Gradient is { } known)
            return known;

        var gradient = new Gradient { mode = gradientMode, alphaKeys = [.. baseGradient.alphaKeys] };
        var blend = GameplayColorBlend.ColorBlendForNoteColorType(type, profile);
        if (blend is null) entry.ChangeCountForColor = 0;
        for (var i = 0; i < baseGradient.colorKeys.Count; i++)
        {
            var key = baseGradient.colorKeys[i];
            gradient.colorKeys.Add(new Gradient.ColorKey(blend?.GetColor(colorsToUse.GetClampedElementOrDefault(i)) ?? key.color, key.time));
        }
        return entry.Gradient = gradient;
    }
}
