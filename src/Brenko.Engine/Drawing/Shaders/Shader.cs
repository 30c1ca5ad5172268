using System.Globalization;
using System.Text.RegularExpressions;

namespace Brenko.Engine;

/// <summary>
/// A program for the graphics card, from one file with both stages. Lines for the engine stand at its head:
/// "#property NAME 1 0 0 1" gives a first value, "#instanced NAME" makes a value one of each instance, and "#state" says
/// how it is drawn: "blend alpha", "blend add", "depth write", "depth test", "cull back", "queue opaque". What materials
/// switch on by keyword is defined when a variant is compiled.
/// </summary>
public sealed partial class Shader : EngineObject
{
    private readonly Dictionary<string, ShaderVariant?> _variants = [];
    private readonly Dictionary<int, string> _declared = [];
    private readonly Dictionary<int, PropertyTable.Value> _firstValues = [];
    private DrawQueue _queue;

    internal Shader(ShaderSource source)
    {
        Source = source;
        foreach (Match uniform in Uniform().Matches(source.Text)) _declared[ShaderIds.Of(uniform.Groups[2].Value)] = uniform.Groups[1].Value;
        foreach (var line in source.Directives)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "#state") Read(words.AsSpan(1));
            else Declare(words);
        }
    }

    /// <summary>A shader that is no content: for tools and tests.</summary>
    public static Shader FromFile(string path) => new(new ShaderSource(path)) { Name = Path.GetFileNameWithoutExtension(path) };

    /// <summary>It compiles; so it is taken to without a window that could tell.</summary>
    public bool CanDraw => !Window.CanDraw || GetVariant([]) is not null;

    internal ShaderSource Source { get; }

    /// <summary>As its folder says.</summary>
    internal bool IsForHeadset => Path.GetFileName(Path.GetDirectoryName(Source.Path)) == "headset";

    internal DrawState State { get; private set; }

    internal DrawQueue Queue => _queue != DrawQueue.ByShader ? _queue
        : State.Blend == BlendMode.None ? DrawQueue.Opaque : DrawQueue.Transparent;

    /// <summary>Values that each instance has for itself, in the order of their places.</summary>
    internal List<int> Instanced { get; } = [];

    /// <summary>The properties that it has, with their types by name.</summary>
    internal IReadOnlyDictionary<int, string> Declared => _declared;

    /// <summary>The type by its name in the shader's language; none for a property that it lacks.</summary>
    internal string? TypeOf(int id) => _declared.GetValueOrDefault(id);

    internal PropertyTable.Value FirstValueOf(int id) => _firstValues.GetValueOrDefault(id);

    /// <summary>Null when it does not compile, which is logged once.</summary>
    internal ShaderVariant? GetVariant(SortedSet<string> keywords)
    {
        // Keywords that it doesn't know make no other program.
        keywords.RemoveWhere(k => !Source.Text.Contains(k, StringComparison.Ordinal));
        var key = string.Join(';', keywords);
        if (_variants.TryGetValue(key, out var known) && known is not { IsLost: true }) return known;
        ShaderVariant? made = null;
        try
        {
            made = new ShaderVariant(this, keywords);
            ShaderPreparation.CompiledCount++;
        }
        catch (FormatException e)
        {
            ContentStore.Report($"{Name} with [{key}] does not compile:\n{e.Message}");
        }
        return _variants[key] = made;
    }

    private void Declare(string[] words)
    {
        if (words.Length < 2) throw new FormatException($"{Source.Path}: '{words[0]}' names no property.");
        var id = ShaderIds.Of(words[1]);
        _declared.TryAdd(id, "vec4");
        if (words[0] == "#instanced") Instanced.Add(id);
        if (words.Length > 2 && ReadNumbers(words.AsSpan(2)) is var numbers) _firstValues[id] = new PropertyTable.Value(numbers, numbers);
    }

    private void Read(ReadOnlySpan<string> state)
    {
        switch (state)
        {
            case ["blend", "alpha"]: State = State with { Blend = BlendMode.Alpha }; break;
            case ["blend", "add"]: State = State with { Blend = BlendMode.Add }; break;
            case ["blend", "premultiplied"]: State = State with { Blend = BlendMode.Premultiplied }; break;
            case ["blend", "multiply"]: State = State with { Blend = BlendMode.Multiply }; break;
            case ["depth", "test"]: State = State with { Depth = DepthMode.Test }; break;
            case ["depth", "write"]: State = State with { Depth = DepthMode.Write }; break;
            case ["cull", "back"]: State = State with { Cull = CullMode.Back }; break;
            case ["cull", "front"]: State = State with { Cull = CullMode.Front }; break;
            case ["queue", "opaque"]: _queue = DrawQueue.Opaque; break;
            case ["queue", "transparent"]: _queue = DrawQueue.Transparent; break;
            default: throw new FormatException($"{Source.Path}: there is no state '{string.Join(' ', state!)}'.");
        }
    }

    private static Vector4 ReadNumbers(ReadOnlySpan<string> words)
    {
        var value = Vector4.Zero;
        for (var i = 0; i < Math.Min(words.Length, 4); i++) value[i] = float.Parse(words[i], CultureInfo.InvariantCulture);
        return value;
    }

    [GeneratedRegex(@"^\s*uniform\s+(\w+)\s+(\w+)", RegexOptions.Multiline)]
    private static partial Regex Uniform();
}
