using System.Collections.Concurrent;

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
    private readonly ConcurrentDictionary<string, bool> _seen = new();
    private int _made;

    internal ContentLoad(ContentEntry[] entries, Type type)
    {
        _entries = entries;
        _type = type;
        if (entries.All(static e => e.Loaded.IsAlive())) MakeAll();
        else
        {
            _reading = ContentStore.ReadsInBackground ? Task.Run(() => Task.WhenAll(entries.Select(Read))) : null;
            ContentStore.Enqueue(this);
        }
    }

    public bool IsDone => _made == _entries.Length;

    public float Progress => IsDone ? 1f : (float)_made / _entries.Length;

    /// <summary>In the order in which they were asked for. What could not be loaded is missing.</summary>
    public IReadOnlyList<EngineObject> Assets => _assets;

    /// <summary>The first one; null when there is none.</summary>
    public EngineObject? Main => _assets.Count > 0 ? _assets[0] : null;

    /// <summary>Once done: whoever has loaded the assets uses them no more.</summary>
    public void GiveBack()
    {
        foreach (var entry in _entries) entry.GiveBack();
        _assets.Clear();
    }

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

    /// <summary>What an asset refers to is read side by side.</summary>
    private async Task Read(ContentEntry entry)
    {
        if (!_seen.TryAdd(entry.Guid, true)) return;
        try
        {
            var links = await entry.Read();
            await Task.WhenAll(links.Select(ContentStore.FindKnown).OfType<ContentEntry>().Select(Read));
        }
        catch (Exception)
        {
            // The main thread meets the same fault when it makes the asset, and tells it.
        }
    }
}
