namespace Zelk.Framework;

/// <summary>The values of one kind in a save file. Of two with the same key the first one counts.</summary>
public class DataValueInFileContainer<T> : IDataValueContainer where T : DataValueStoredInFile, new()
{
    public List<T> values = [];

    private readonly Dictionary<string, T> _valuesDict = [];
    private int _countInDict = -1;

    /// <summary>The values as they are now, in objects of their own.</summary>
    public DataValueInFileContainer<T> Copy() => new() { values = values.ConvertAll(static value => (T)value.Copy()) };

    /// <summary>
    /// The same object for a key every time. A new one reads its default, and is no reason to write the file.
    /// </summary>
    /// <returns>Null only without a key.</returns>
    public T? GetValue(string? key, ISaveDataFile file)
    {
        if (key.IsNullOrEmpty()) return null;
        if (Find(key) is { } known) return known;
        var value = new T { key = key };
        // Without its file it marks nothing dirty.
        value.ResetData();
        value.SetFile(file);
        values.Add(value);
        _valuesDict.Add(key, value);
        _countInDict = values.Count;
        return value;
    }

    public bool HasKey(string? key) => !key.IsNullOrEmpty() && Find(key) != null;

    public bool HasSetValue(string key) => Find(key) is { IsDefault: false };

    public void ResetValue(string key) => Find(key)?.ResetData();

    public void ResetData()
    {
        foreach (var value in values) value.ResetData();
    }

    /// <summary>The list was read anew.</summary>
    public void SetFile(ISaveDataFile file)
    {
        values.RemoveAll(static value => value == null);
        _countInDict = -1;
        foreach (var value in values) value.SetFile(file);
    }

    /// <summary>
    /// Takes over what another save knows better: progress is joined, a setting that was set beats one that was not, and of two
    /// that were the preferred save's.
    /// </summary>
    public void MergeIn(DataValueInFileContainer<T> other, bool preferOther, ISaveDataFile file)
    {
        foreach (var theirs in other.values)
        {
            var isNew = !HasKey(theirs.key);
            if (GetValue(theirs.key, file) is not { } mine) continue;
            if (!isNew && PlayerProgress.TryJoin(mine, theirs, preferOther)) continue;
            if (isNew || (mine.IsDefault != theirs.IsDefault ? mine.IsDefault : preferOther)) mine.CopyFrom(theirs);
        }
    }

    /// <summary>Takes over what the file says, which could not be read before. Only what has changed since is newer.</summary>
    public void CatchUp(DataValueInFileContainer<T> stored, ISaveDataFile file)
    {
        foreach (var theirs in stored.values)
        {
            if (GetValue(theirs.key, file) is not { } mine) continue;
            if (mine.HasChanged) PlayerProgress.TryJoin(mine, theirs, preferTheirs: false);
            else mine.CopyFrom(theirs);
        }
    }

    private T? Find(string key)
    {
        if (_countInDict != values.Count)
        {
            _countInDict = values.Count;
            _valuesDict.Clear();
            foreach (var value in values)
                if (value.key != "") _valuesDict.TryAdd(value.key, value);
        }
        return _valuesDict.GetValueOrDefault(key);
    }
}
