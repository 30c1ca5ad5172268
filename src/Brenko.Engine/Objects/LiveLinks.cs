/*
 * Maps instance ids to weak references, so that a text with live links leads back to the same
 * objects, while the map itself keeps none of them from being collected.
 */
using System.Collections.Concurrent;

namespace Brenko.Engine;

/// <summary>Engine objects that texts in memory speak of by number.</summary>
internal static class LiveLinks
{
    private static readonly ConcurrentDictionary<int, WeakReference<EngineObject>> Known = new();

    static LiveLinks() => StaticState.OnReset(Known.Clear);

    public static int Remember(EngineObject o)
    {
        Known.TryAdd(o.InstanceId, new WeakReference<EngineObject>(o));
        return o.InstanceId;
    }

    public static EngineObject? Find(int id) =>
        Known.TryGetValue(id, out var link) && link.TryGetTarget(out var o) && o.IsAlive() ? o : null;
}
