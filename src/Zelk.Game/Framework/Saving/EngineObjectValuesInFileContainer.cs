namespace Zelk.Framework;

/// <summary>The assets in a player's file. Of two with the same name the first one counts.</summary>
public sealed class EngineObjectValuesInFileContainer
{
    public List<SaveableEngineObjectStoredInFile> values = [];

    public bool HasKey(string? key) => Find(key) != null;

    /// <summary>Made when the file has none of this name. Null only without a name.</summary>
    public SaveableEngineObjectStoredInFile? GetValue(
        string? key, Type type, ISaveDataFile file, IJsonValuesProvider texts)
    {
        if (key.IsNullOrEmpty()) return null;
        if (Find(key) is { } known) return known;
        var value = new SaveableEngineObjectStoredInFile(key, type, file, texts);
        values.Add(value);
        return value;
    }

    /// <summary>The list was read anew.</summary>
    /// <param name="known">The entries from before: where one has the same name and kind, it goes on.</param>
    public void SetFile(ISaveDataFile file, IJsonValuesProvider texts, List<SaveableEngineObjectStoredInFile>? known = null)
    {
        values.RemoveAll(static value => value == null);
        var before = new Dictionary<(string, string), SaveableEngineObjectStoredInFile>();
        foreach (var value in known ?? []) before.TryAdd((value.key, value.fullType), value);
        for (var i = 0; i < values.Count; i++)
        {
            if (before.Remove((values[i].key, values[i].fullType), out var same))
            {
                same.jsonKey = values[i].jsonKey;
                values[i] = same;
            }
            values[i].SetFile(file, texts);
        }
    }

    private SaveableEngineObjectStoredInFile? Find(string? key)
    {
        if (key.IsNullOrEmpty()) return null;
        foreach (var known in values)
            if (known.key == key) return known;
        return null;
    }
}
