namespace Brenko.Engine;

/// <summary>A folder of the content. Opening it costs nothing: its assets are read one by one when somebody asks.</summary>
public sealed class ContentBundle(string name)
{
    private readonly List<ContentEntry> _entries = [];

    public string Name { get; } = name;

    public bool IsOpen { get; private set; }

    /// <summary>In the order of their paths, then the templates in the order in which they were added.</summary>
    public IReadOnlyList<ContentEntry> Entries => _entries;

    public void Open() => IsOpen = true;

    /// <param name="destroyLoaded">Its assets in memory die with it.</param>
    public void Close(bool destroyLoaded)
    {
        IsOpen = false;
        if (!destroyLoaded) return;
        foreach (var entry in _entries) entry.Unload();
    }

    /// <summary>Loads one asset by its GUID.</summary>
    public ContentLoad LoadAsync(string guid, Type type)
    {
        var entry = ContentStore.Find(guid);
        return entry?.Bundle == this ? new ContentLoad([entry], type) : new ContentLoad([], type);
    }

    /// <summary>Loads everything, in the order of <see cref="Entries"/>.</summary>
    public ContentLoad LoadAllAsync() => new([.. _entries], typeof(EngineObject));

    /// <summary>By path below the folder, without extension.</summary>
    public ContentEntry? Find(string path, Type type)
    {
        foreach (var entry in _entries)
            if (entry.Path == path && entry.MayBe(type)) return entry;
        return null;
    }

    internal void Add(ContentEntry entry) => _entries.Add(entry);
}
