namespace Brenko.Engine;

/// <summary>Numbers for the names of shader properties: the same name has the same number as long as the program runs.</summary>
public static class ShaderIds
{
    private static readonly Dictionary<string, int> Known = [];
    private static readonly List<string> Names = [""];

    /// <returns>0 for no name.</returns>
    public static int Of(string? name)
    {
        if (string.IsNullOrEmpty(name)) return 0;
        lock (Known)
        {
            if (Known.TryGetValue(name, out var id)) return id;
            Names.Add(name);
            return Known[name] = Names.Count - 1;
        }
    }

    public static string NameOf(int id)
    {
        lock (Known) return Names[id];
    }
}
