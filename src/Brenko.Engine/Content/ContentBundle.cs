namespace Brenko.Engine;

/// <summary>A folder of the content. Its assets are read one by one when somebody asks.</summary>
/// <param name="folder">Where it lies; empty for one that only code fills.</param>
/// <param name="isForeign">It did not come with the game, so its faults are not those of the game.</param>
public sealed class ContentBundle(string name, string folder = "", bool isForeign = false)
{
    private readonly List<ContentEntry> _entries = [];
    private Task<IReadOnlyCollection<string>>? _links;

    public string Name { get; } = name;

    public string Folder { get; } = folder;

    public bool IsForeign { get; } = isForeign;

    /// <summary>In the order of their paths, then what code has added in the order in which it was.</summary>
    public IReadOnlyList<ContentEntry> Entries => _entries;

    /// <summary>All its assets in memory die.</summary>
    public void Unload()
    {
        foreach (var entry in _entries) entry.Unload();
    }

    /// <summary>Jobs read its files, for somebody who soon asks for most of them.</summary>
    public void ReadAhead()
    {
        if (!ContentStore.ReadsInBackground) return;
        foreach (var entry in _entries) _ = entry.Read();
    }

    /// <summary>A job finds out what its files refer to, for somebody who soon wants to know.</summary>
    public void FindLinksAhead()
    {
        if (ContentStore.ReadsInBackground) _links = FindLinksAsync();
    }

    /// <summary>Loads one asset by its GUID.</summary>
    public ContentLoad LoadAsync(string guid, Type type)
    {
        var entry = ContentStore.Find(guid);
        return entry?.Bundle == this ? new ContentLoad([entry], type) : new ContentLoad([], type);
    }

    /// <summary>Loads everything, in the order of <see cref="Entries"/>.</summary>
    public ContentLoad LoadAllAsync() => new([.. _entries], typeof(EngineObject));

    /// <summary>The GUIDs of what its files refer to directly, in this bundle and in others. A job reads them.</summary>
    public Task<IReadOnlyCollection<string>> FindLinksAsync()
    {
        if (_links is { } known) return known;
        ContentEntry[] entries = [.. _entries];
        return ContentStore.ReadsInBackground ? Task.Run(() => FindLinks(entries)) : Task.FromResult(FindLinks(entries));
    }

    /// <summary>By path below the folder, without extension.</summary>
    public ContentEntry? Find(string path, Type type)
    {
        foreach (var entry in _entries)
            if (entry.Path == path && entry.MayBe(type)) return entry;
        return null;
    }

    internal void Add(ContentEntry entry)
    {
        _entries.Add(entry);
        _links = null;
    }

    private static IReadOnlyCollection<string> FindLinks(ContentEntry[] entries)
    {
        var links = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        foreach (var entry in entries) links.UnionWith(entry.FindLinks());
        return links;
    }
}
