namespace Brenko.Engine;

/// <summary>One asset of the content, read or not.</summary>
public sealed class ContentEntry
{
    private readonly IContentSource _source;
    private readonly Lock _gate = new();
    private Task<ContentData?>? _reading;

    // What its asset refers to, once for each time. Only what may go needs to know.
    private List<ContentEntry>? _linked;
    private bool _hasFailed;
    private int _users;

    internal ContentEntry(ContentBundle bundle, string path, string guid, IContentSource source)
    {
        Bundle = bundle;
        Path = path;
        Name = path[(path.LastIndexOf('/') + 1)..];
        Guid = guid;
        _source = source;
    }

    public ContentBundle Bundle { get; }

    /// <summary>Below the bundle's folder, without extension.</summary>
    public string Path { get; }

    /// <summary>The last part of the path.</summary>
    public string Name { get; }

    public string Guid { get; }

    /// <summary>The asset while it is in memory.</summary>
    public EngineObject? Loaded { get; private set; }

    /// <summary>Whether the asset is of this type or carries a component of it, as far as that is known by now.</summary>
    internal bool MayBe(Type type) =>
        Loaded is { IsDestroyed: false } loaded ? As(loaded, type) is not null : _source.MayBe(type);

    /// <summary>Reads the file on a job and answers the GUIDs of what it refers to.</summary>
    internal async Task<IReadOnlyList<string>> Read() =>
        Loaded.IsAlive() || _hasFailed ? [] : (await StartReading())?.Links ?? [];

    /// <summary>The GUIDs of what it refers to directly, read anew. Any thread may ask.</summary>
    internal IReadOnlyList<string> FindLinks()
    {
        try
        {
            return _source.FindLinks();
        }
        catch (Exception)
        {
            return []; // Whoever loads it meets the same fault, and tells it.
        }
    }

    /// <summary>Makes the asset from what was read; reads it now when nobody has. Null when that fails, which is logged.</summary>
    internal EngineObject? Make()
    {
        _users++;
        if (Loaded.IsAlive()) return Loaded;
        if (_hasFailed) return null;
        var maker = ContentStore.Making;
        ContentStore.Making = this;
        try
        {
            using var data = StartReading(now: true).GetAwaiter().GetResult();
            _reading = null;
            // Known before it is filled: what it refers to may refer back to it.
            _source.Make(data, made =>
            {
                made.Name = Name;
                made.Guid = Guid;
                Loaded = made;
            });
            return Loaded;
        }
        catch (Exception e)
        {
            _hasFailed = true;
            Loaded = null;
            ContentStore.Report($"loading of {this} failed: {e}");
            return null;
        }
        finally
        {
            ContentStore.Making = maker;
        }
    }

    /// <summary>The asset that is being made refers to this one.</summary>
    internal void AddLink(ContentEntry linked)
    {
        if (Bundle.IsForeign) (_linked ??= []).Add(linked);
    }

    /// <summary>
    /// One who has asked for the asset needs it no more. Pictures are large and soon read again, so they go with the last
    /// one, and so does what came from elsewhere, with its own pictures, for there is no end of that. All else stays, for
    /// code may hold on to it.
    /// </summary>
    internal void GiveBack()
    {
        if (_users > 0 && --_users == 0 && (Bundle.IsForeign || (_source is RawFileSource && Loaded is Texture))) Unload();
    }

    internal void Unload()
    {
        _users = 0;
        EngineObject.DestroyNow(Loaded);
        Loaded = null;
        foreach (var linked in _linked ?? []) linked.GiveBack();
        _linked = null;
    }

    /// <summary>The asset itself or, when a component is asked for, that component of the template.</summary>
    internal static EngineObject? As(EngineObject? asset, Type type)
    {
        if (asset is null || type.IsInstanceOfType(asset)) return asset;
        if (asset is SceneObject template)
            foreach (var component in template.Components)
                if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    public override string ToString() => $"{Bundle.Name}/{Path}";

    private Task<ContentData?> StartReading(bool now = false)
    {
        lock (_gate)
        {
            if (_reading is not null) return _reading;
            if (!now) return _reading = Task.Run(_source.Read);
            return _reading = Task.FromResult(_source.Read());
        }
    }
}
