namespace Brenko.Engine;

/// <summary>A shader with the values and keywords that it draws with.</summary>
public class Material : PropertyTable
{
    public static readonly int MainTextureId = ShaderIds.Of("_MainTex");

    private readonly SortedSet<string> _keywords = new(StringComparer.Ordinal);
    private ShaderVariant? _variant;

    public Material(Shader? shader = null)
    {
        Shader = shader;
        Name = shader?.Name ?? "";
    }

    /// <summary>A copy that can be changed by itself.</summary>
    public Material(Material original) : this(original.Shader)
    {
        Name = original.Name;
        CopyPropertiesFrom(original);
        _keywords.UnionWith(original._keywords);
    }

    public Shader? Shader { get; }

    public Texture? MainTexture { get => GetTexture(MainTextureId); set => SetTexture(MainTextureId, value); }

    public IReadOnlyCollection<string> Keywords => _keywords;

    /// <summary>Switches a part of the shader on or off.</summary>
    public void SetKeyword(string keyword, bool on)
    {
        if (keyword == "" || !(on ? _keywords.Add(keyword) : _keywords.Remove(keyword))) return;
        _variant = null;
    }

    public void EnableKeyword(string keyword) => SetKeyword(keyword, true);

    /// <summary>The shader has such a property.</summary>
    public bool Has(int id) => Shader?.Declares(id) ?? false;

    internal ShaderVariant? Variant => _variant ??= Shader?.GetVariant(_keywords);

    private protected override PropertyValue Find(int id) =>
        TryGet(id, out var value) ? value : Shader?.DefaultOf(id) ?? default;
}
