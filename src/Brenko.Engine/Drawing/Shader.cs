using System.Globalization;
using System.Text.RegularExpressions;

namespace Brenko.Engine;

/// <summary>
/// A program for the graphics card, from one file with both stages. Lines that begin with #property give a property its
/// first value, #state says how it is drawn: "blend alpha", "blend add", "depth", "cull". What materials switch on by
/// keyword is defined when a variant is compiled.
/// </summary>
public sealed partial class Shader : EngineObject
{
    private readonly Dictionary<string, ShaderVariant?> _variants = [];
    private readonly HashSet<int> _declared = [];
    private readonly Dictionary<int, PropertyValue> _defaults = [];

    internal Shader(ShaderSource source)
    {
        Source = source;
        foreach (Match uniform in Uniform().Matches(source.Text)) _declared.Add(ShaderIds.Of(uniform.Groups[1].Value));
        foreach (var line in source.Directives)
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words[0] == "#state") Read(words.AsSpan(1));
            else if (words.Length > 1) _defaults[ShaderIds.Of(words[1])] = new PropertyValue(ReadNumbers(words.AsSpan(2)));
        }
    }

    internal enum Blending { None, Alpha, Add }

    internal ShaderSource Source { get; }

    internal Blending Blend { get; private set; }

    internal bool TestsDepth { get; private set; }

    internal bool Culls { get; private set; }

    internal bool Declares(int id) => _declared.Contains(id);

    internal PropertyValue? DefaultOf(int id) => _defaults.TryGetValue(id, out var value) ? value : null;

    /// <summary>Null when it does not compile, which is logged once.</summary>
    internal ShaderVariant? GetVariant(IReadOnlyCollection<string> keywords)
    {
        var key = string.Join(';', keywords);
        if (_variants.TryGetValue(key, out var known) && known is not { IsLost: true }) return known;
        ShaderVariant? made = null;
        try
        {
            made = new ShaderVariant(this, keywords);
        }
        catch (FormatException e)
        {
            Log.Error($"{Name} with [{key}] does not compile:\n{e.Message}");
        }
        return _variants[key] = made;
    }

    private void Read(ReadOnlySpan<string> state)
    {
        switch (state)
        {
            case ["blend", "alpha"]: Blend = Blending.Alpha; break;
            case ["blend", "add"]: Blend = Blending.Add; break;
            case ["depth"]: TestsDepth = true; break;
            case ["cull"]: Culls = true; break;
            default: throw new FormatException($"{Source.Path}: there is no state '{string.Join(' ', state!)}'.");
        }
    }

    private static Vector4 ReadNumbers(ReadOnlySpan<string> words)
    {
        var value = Vector4.Zero;
        for (var i = 0; i < Math.Min(words.Length, 4); i++) value[i] = float.Parse(words[i], CultureInfo.InvariantCulture);
        return value;
    }

    [GeneratedRegex(@"^\s*uniform\s+\w+\s+(\w+)", RegexOptions.Multiline)]
    private static partial Regex Uniform();
}
