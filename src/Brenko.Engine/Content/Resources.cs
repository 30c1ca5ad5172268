namespace Brenko.Engine;

/// <summary>
/// Content that is found by name and is there at once: what stands in the folder "resources". Names may lead through
/// folders, such as "References/ColorSystem".
/// </summary>
public static class Resources
{
    private const string Folder = "resources";

    public static T? Load<T>(string name) where T : EngineObject => ContentStore.Load<T>(Folder, name);

    /// <summary>All assets of a type in a folder and below it, in the order of their names.</summary>
    public static List<T> LoadAll<T>(string folder) where T : EngineObject
    {
        var found = new List<T>();
        foreach (var entry in ContentStore.FindBundle(Folder)?.Entries ?? [])
            if (entry.Path.StartsWith(folder + "/") && entry.MayBe(typeof(T)) &&
                ContentEntry.As(entry.Make(), typeof(T)) is T asset)
                found.Add(asset);
        return found;
    }

    /// <summary>A text file, by its name without ".txt". Null when there is none.</summary>
    public static string? LoadText(string name)
    {
        var file = Path.Combine(Paths.Content, Folder, name + ".txt");
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }
}
