namespace Zelk.Framework;

/// <summary>The assets in a player's file.</summary>
public sealed class EngineObjectValuesInFileContainer
{
    public List<SaveableEngineObjectStoredInFile> values = [];

    /// <summary>Made when the file has none of this name. Null only without a name.</summary>
    public SaveableEngineObjectStoredInFile? GetValue(
        string? key, Type type, ISaveDataFile file, IJsonValuesProvider texts)
    {
        if (key.IsNullOrEmpty()) return null;
        foreach (var known in values)
            if (known.key == key) return known;
        var value = new SaveableEngineObjectStoredInFile(key, type, file, texts);
        values.Add(value);
        return value;
    }

    public void SetFile(ISaveDataFile file, IJsonValuesProvider texts)
    {
        foreach (var value in values) value.SetFile(file, texts);
    }
}
