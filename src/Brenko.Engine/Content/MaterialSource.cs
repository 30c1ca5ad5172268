/*
 * Turns a material's JSON file into a live Material. Reading and finding links are left to a
 * DataAssetSource on the same file, while Make works on what Read returned and cannot do without
 * it. It fills a passing Description by field name and then copies that into the material: shader
 * first, then keywords, then values under their numeric ids.
 */
namespace Brenko.Engine;

/// <summary>
/// A material's file: {"type": "Material", "guid", "data"}, where data names a shader by its path below the folder
/// "shaders", keywords, and values by property.
/// </summary>
internal sealed class MaterialSource(string file) : IContentSource
{
    public const string TypeName = "Material";

    /// <summary>
    /// The field names are the keys expected in the JSON, so renaming one changes the file format.
    /// </summary>
    private sealed class Description
    {
        public string shader = "";
        public List<string> keywords = [];
        public List<FloatValue> floats = [];
        public List<VectorValue> vectors = [];
        public List<ColorValue> colors = [];
        public List<TextureValue> textures = [];
    }

    private sealed class FloatValue
    {
        public string name = "";
        public float value;
    }

    private sealed class VectorValue
    {
        public string name = "";
        public Vector4 value;
    }

    private sealed class ColorValue
    {
        public string name = "";
        public Color value;
    }

    private sealed class TextureValue
    {
        public string name = "";
        public Texture? value;
    }

    private readonly DataAssetSource _data = new(file, TypeName);

    public bool MayBe(Type type) => type.IsAssignableFrom(typeof(Material));

    public ContentData Read() => _data.Read();

    public IReadOnlyList<string> FindLinks() => _data.FindLinks();

    public void Make(ContentData? data, Action<EngineObject> announce)
    {
        var material = new Material();
        // Whoever receives the material here gets it without shader or values, and must not draw
        // with it yet.
        announce(material);
        var description = new Description();
        // Without a "data" member the lists stay empty, and no keyword or value is set.
        if (data!.Json.TryGetProperty("data", out var members)) ObjectJsonReader.Overwrite(members, description, ObjectJson.Links.Content);
        // A missing shader throws only after the material was announced.
        material.Shader = ContentStore.Load<Shader>("shaders", description.shader)
            ?? throw new FormatException($"There is no shader '{description.shader}'.");
        foreach (var keyword in description.keywords) material.EnableKeyword(keyword);
        foreach (var f in description.floats) material.SetFloat(ShaderIds.Of(f.name), f.value);
        foreach (var v in description.vectors) material.SetVector(ShaderIds.Of(v.name), v.value);
        foreach (var c in description.colors) material.SetColor(ShaderIds.Of(c.name), c.value);
        foreach (var t in description.textures) material.SetTexture(ShaderIds.Of(t.name), t.value);
    }
}
