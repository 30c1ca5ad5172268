using System.Collections.Concurrent;

namespace Brenko.Engine;

/// <summary>
/// Everything that can be loaded: the folders below <see cref="Paths.Content"/>, one a bundle, those that were added
/// from elsewhere, and the templates that code composes. The index is made from the folders when it is first asked for.
/// </summary>
public static class ContentStore
{
    private static readonly List<ContentBundle> BundleList = [];
    private static readonly ConcurrentDictionary<string, ContentEntry> ByGuid = new(StringComparer.OrdinalIgnoreCase);
    private static readonly List<ContentLoad> Waiting = [];
    private static Task<ContentIndex[]>? _folders;
    private static bool _isIndexed, _isStepping;

    static ContentStore() => StaticState.OnReset(static () =>
    {
        BundleList.Clear();
        ByGuid.Clear();
        Waiting.Clear();
        _isIndexed = _isStepping = false;
        _folders = null;
        SecondsPerFrame = double.PositiveInfinity;
        ReadsInBackground = true;
        FaultFound = null;
        Making = null;
    });

    /// <summary>Something that should have been delivered is missing or damaged, as the log says, too. On the main thread.</summary>
    public static event Action<string>? FaultFound;

    /// <summary>How long the making of loaded assets may take in one frame. Without limit until the game has started.</summary>
    public static double SecondsPerFrame { get; set; } = double.PositiveInfinity;

    /// <summary>Off, everything is read on the main thread in the next frame, which tests can count on.</summary>
    public static bool ReadsInBackground { get; set; } = true;

    /// <summary>Whose asset is being made, and so to blame for what it misses.</summary>
    internal static ContentEntry? Making { get; set; }

    public static IReadOnlyList<ContentBundle> Bundles
    {
        get
        {
            MakeIndex();
            return BundleList;
        }
    }

    public static ContentBundle? FindBundle(string name)
    {
        foreach (var bundle in Bundles)
            if (bundle.Name == name) return bundle;
        return null;
    }

    public static ContentEntry? Find(string guid)
    {
        MakeIndex();
        return FindKnown(guid);
    }

    /// <summary>For jobs: never makes the index, which belongs to the main thread.</summary>
    internal static ContentEntry? FindKnown(string guid) => ByGuid.GetValueOrDefault(guid);

    /// <summary>Loads an asset now, with all that it refers to. Null when there is none of this type, which is logged.</summary>
    public static EngineObject? Load(string guid, Type type)
    {
        if (guid == "") return null;
        var entry = Find(guid);
        var asset = ContentEntry.As(entry?.Make(), type);
        if (entry is not null) Making?.AddLink(entry);
        if (asset is null) Report($"There is no {type.Name} with the GUID {guid}.", (Making ?? entry)?.Bundle);
        return asset;
    }

    public static T? Load<T>(string guid) where T : EngineObject => (T?)Load(guid, typeof(T));

    /// <summary>Loads an asset now, by its bundle and its path in it.</summary>
    public static T? Load<T>(string bundle, string path) where T : EngineObject =>
        (T?)ContentEntry.As(FindBundle(bundle)?.Find(path, typeof(T))?.Make(), typeof(T));

    /// <summary>Adds a folder of assets as a bundle of its name.</summary>
    public static ContentBundle AddFolder(string folder) => AddFolder(new ContentIndex(folder), isForeign: false);

    /// <param name="isForeign">It did not come with the game: its faults are only logged.</param>
    public static ContentBundle AddFolder(ContentIndex index, bool isForeign)
    {
        MakeIndex();
        var bundle = GetOrAddBundle(index.Name, index.Folder, isForeign);
        foreach (var fault in index.Faults) Report(fault, bundle);
        foreach (var item in index.Items) Add(bundle, item.Path, item.Guid, item.Source);
        return bundle;
    }

    /// <summary>Adds a template, which is composed when somebody first asks for it and then served like a file.</summary>
    public static void AddTemplate(string bundle, string name, string guid, Func<SceneObject> build)
    {
        MakeIndex();
        Add(GetOrAddBundle(bundle), name, guid, new TemplateSource(build));
    }

    /// <summary>Adds an asset that code makes when somebody first asks for it.</summary>
    public static void AddAsset<T>(string bundle, string name, string guid, Func<T> make) where T : EngineObject
    {
        MakeIndex();
        Add(GetOrAddBundle(bundle), name, guid, new MadeAssetSource(typeof(T), make));
    }

    /// <summary>Logs a fault of what was delivered, and tells whoever can act on it.</summary>
    public static void Report(string fault) => Report(fault, Making?.Bundle);

    private static void Report(string fault, ContentBundle? bundle)
    {
        if (bundle is { IsForeign: true })
        {
            Log.Warning($"{bundle.Folder}: {fault}");
            return;
        }
        Log.Error(fault);
        FaultFound?.Invoke(fault);
    }

    /// <summary>Jobs begin to look what there is, for somebody who has something else to do before it is asked for.</summary>
    internal static void ReadFolders() => _folders ??= Task.Run(static () => Task.WhenAll(!Directory.Exists(Paths.Content) ? []
        : Directory.GetDirectories(Paths.Content).Order(StringComparer.Ordinal).Select(static folder => Task.Run(() => new ContentIndex(folder)))));

    internal static void Enqueue(ContentLoad load)
    {
        Waiting.Add(load);
        if (_isStepping) return;
        _isStepping = true;
        FrameLoop.Add(FramePhase.Continue, MakeLoaded);
    }

    private static void MakeLoaded()
    {
        var start = Clock.RealNow;
        // Long ones stand side by side: after one, the next waits for another frame.
        var longAsset = Math.Max(SecondsPerFrame / 3.0, 0.002);
        for (var i = 0; i < Waiting.Count; i++)
        {
            var load = Waiting[i];
            if (!load.IsRead) continue;
            while (!load.IsDone)
            {
                var before = Clock.RealNow;
                load.MakeNext();
                var now = Clock.RealNow;
                if (now - start < SecondsPerFrame && now - before < longAsset) continue;
                Waiting.RemoveAll(static l => l.IsDone);
                return;
            }
        }
        Waiting.RemoveAll(static l => l.IsDone);
    }

    private static void MakeIndex()
    {
        if (_isIndexed) return;
        _isIndexed = true;
        ReadFolders();
        if (!Directory.Exists(Paths.Content)) Report($"There is no content in {Paths.Content}.");
        foreach (var folder in _folders!.GetAwaiter().GetResult()) AddFolder(folder, isForeign: false);
    }

    private static void Add(ContentBundle bundle, string path, string guid, IContentSource source)
    {
        var entry = new ContentEntry(bundle, path, guid, source);
        if (ByGuid.TryAdd(guid, entry)) bundle.Add(entry);
        else if (ByGuid[guid] is var other && $"{other}" == $"{entry}") Report($"There are two of {entry}: one needs another name.", bundle);
        else Report($"{entry} has the GUID of {other}.", bundle);
    }

    private static ContentBundle GetOrAddBundle(string name, string folder = "", bool isForeign = false)
    {
        foreach (var known in BundleList)
            if (known.Name == name) return known;
        var bundle = new ContentBundle(name, folder, isForeign);
        BundleList.Add(bundle);
        return bundle;
    }
}
