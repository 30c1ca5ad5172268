using System.Diagnostics.CodeAnalysis;

namespace Brenko.Engine;

/// <summary>
/// The base of everything that the engine makes and destroys: scene objects, components, data assets, textures,
/// meshes, materials. A destroyed object may still be held in variables; ask <see cref="Liveness.Alive{T}"/>.
/// </summary>
public abstract class EngineObject
{
    private static int _lastId;

    /// <summary>Never 0 and never used twice while the program runs.</summary>
    public int InstanceId { get; } = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>By which content refers to it; empty for what was made at run time.</summary>
    public string Guid { get; internal set; } = "";

    public bool IsDestroyed { get; private set; }

    /// <summary>Its destruction has begun, and may be over. Whoever began it brings it to its end.</summary>
    internal bool IsDying { get; private set; }

    /// <summary>Alive for an engine object means not destroyed; for any other object, that there is one.</summary>
    public static bool IsLive([NotNullWhen(true)] object? o) => o is EngineObject e ? !e.IsDestroyed : o is not null;

    /// <summary>Destroys at the end of this frame, or once so many seconds of scaled time have passed.</summary>
    public static void Destroy(EngineObject? o, float delay = 0f)
    {
        if (IsLive(o)) DestructionQueue.Add(o, delay);
    }

    /// <summary>
    /// Destroys now: the object is dead when this returns, and its hooks have run. Called from one of those hooks it does
    /// nothing.
    /// </summary>
    public static void DestroyNow(EngineObject? o)
    {
        if (o is null || o.IsDying) return;
        o.IsDying = true;
        try
        {
            o.Dismantle();
        }
        finally
        {
            o.IsDestroyed = true;
        }
    }

    /// <summary>
    /// Releases what the object holds. Runs once; the object still counts as alive, so that it can be found in what it
    /// registered with.
    /// </summary>
    protected internal virtual void OnDestroy() { }

    private protected virtual void Dismantle() => OnDestroy();

    public override string ToString() => $"{GetType().Name} '{Name}'";
}
