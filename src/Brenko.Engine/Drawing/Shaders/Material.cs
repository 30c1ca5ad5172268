namespace Brenko.Engine;

/// <summary>A shader with the values and keywords that it draws with.</summary>
public class Material : PropertyTable
{
    public static readonly int MainTextureId = ShaderIds.Of("_MainTex");

    private readonly SortedSet<string> _keywords = new(StringComparer.Ordinal);
    private readonly Dictionary<(ulong GlobalKeywords, bool Instanced), ShaderVariant?> _variants = [];
    private Shader? _shader;

    public Material(Shader? shader = null)
    {
        _shader = shader;
        Name = shader?.Name ?? "";
    }

    /// <summary>A copy that can be changed by itself.</summary>
    public Material(Material original) : this(original.Shader)
    {
        Name = original.Name;
        Queue = original.Queue;
        CopyPropertiesFrom(original);
        _keywords.UnionWith(original._keywords);
    }

    public Shader? Shader
    {
        get => _shader;
        set
        {
            _shader = value;
            ForgetVariants();
        }
    }

    public Texture? MainTexture { get => GetTexture(MainTextureId); set => SetTexture(MainTextureId, value); }

    public IReadOnlyCollection<string> Keywords => _keywords;

    /// <summary>When it is drawn: the shader's own choice, unless something is set.</summary>
    public DrawQueue Queue
    {
        get => field == DrawQueue.ByShader ? _shader?.Queue ?? DrawQueue.Opaque : field;
        set;
    }

    /// <summary>Switches a part of the shader on or off.</summary>
    public void SetKeyword(string keyword, bool on)
    {
        if (keyword != "" && (on ? _keywords.Add(keyword) : _keywords.Remove(keyword))) ForgetVariants();
    }

    public void EnableKeyword(string keyword) => SetKeyword(keyword, true);

    public bool IsKeywordEnabled(string keyword) => _keywords.Contains(keyword);

    /// <summary>The shader has such a property.</summary>
    public bool Has(int id) => Shader?.TypeOf(id) is not null;

    public bool HasFloat(int id) => Shader?.TypeOf(id) is "float" or "int" or "bool";

    public bool HasVector(int id) => Shader?.TypeOf(id) is "vec2" or "vec3" or "vec4";

    /// <summary>A vector that says so in its name: "_Color", "_TintColor".</summary>
    public bool HasColor(int id) => HasVector(id) && ShaderIds.NameOf(id).EndsWith("Color", StringComparison.Ordinal);

    public bool HasTexture(int id) => Shader?.TypeOf(id) is "sampler2D";

    /// <summary>The program for this material as it is now; null when it can't draw.</summary>
    internal ShaderVariant? FindVariant(bool instanced)
    {
        var key = (ShaderGlobals.KeywordBits, instanced);
        if (_variants.TryGetValue(key, out var known) && known is not { IsLost: true }) return known;
        var keywords = new SortedSet<string>(_keywords, StringComparer.Ordinal);
        ShaderGlobals.AddKeywordsTo(keywords);
        if (instanced) keywords.Add(ShaderVariant.InstancedKeyword);
        return _variants[key] = _shader.Alive()?.GetVariant(keywords);
    }

    /// <summary>The draw's own value, else the material's, else the one for all, else the shader's first.</summary>
    internal Value FindFor(int id, PropertyBlock? block)
    {
        if (block is not null && block.TryGet(id, out var value)) return value;
        if (TryGet(id, out value) || ShaderGlobals.TryGet(id, out value)) return value;
        return _shader!.FirstValueOf(id);
    }

    private protected override Value Find(int id) =>
        TryGet(id, out var value) ? value : Shader?.FirstValueOf(id) ?? default;

    private void ForgetVariants() => _variants.Clear();
}
