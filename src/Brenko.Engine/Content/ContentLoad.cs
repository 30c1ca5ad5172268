namespace Brenko.Engine;

/// <summary>
/// Assets on their way: jobs read them and all that they refer to, then the main thread makes them, a few each frame.
/// </summary>
public sealed class ContentLoad
{
    private readonly ContentEntry[] _entries;
    private readonly Type _type;
    private readonly Task? _reading;
    private readonly List<EngineObject> _assets = [];
    private int _made;

    internal ContentLoad(ContentEntry[] entries, Type type)
    {
        _entries = entries;
        _type = type;
        if (entries.All(static e => e.Loaded.IsAlive())) MakeAll();
        else
        {
            _reading = ContentStore.ReadsInBackground ? Task.Run(Read) : null;
            ContentStore.Enqueue(this);
        }
    }

    public bool IsDone => _made == _entries.Length;

    public float Progress => IsDone ? 1f : (float)_made / _entries.Length;

    /// <summary>In the order in which they were asked for. What could not be loaded is missing.</summary>
    public IReadOnlyList<EngineObject> Assets => _assets;

    /// <summary>The first one; null when there is none.</summary>
    public EngineObject? Main => _assets.Count > 0 ? _assets[0] : null;

    internal bool IsRead => _reading is null or { IsCompleted: true };

    internal void MakeNext()
    {
        var asset = ContentEntry.As(_entries[_made++].Make(), _type);
        if (asset is not null) _assets.Add(asset);
    }

    private void MakeAll()
    {
        while (!IsDone) MakeNext();
    }

    private async Task Read()
    {
        var seen = new HashSet<string>();
        var waiting = new Stack<ContentEntry>(_entries);
        while (waiting.TryPop(out var entry))
        {
            if (!seen.Add(entry.Guid)) continue;
            try
            {
                foreach (var guid in await entry.Read())
                    if (ContentStore.FindKnown(guid) is { } linked) waiting.Push(linked);
            }
            catch (Exception)
            {
                // The main thread meets the same fault when it makes the asset, and tells it.
            }
        }
    }
}
