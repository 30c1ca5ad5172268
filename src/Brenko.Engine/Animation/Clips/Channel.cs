using System.Runtime.CompilerServices;

namespace Brenko.Engine;

/// <summary>
/// A value that clips can write. Two clips mean the same value when their channels are equal, and only then one can
/// fade into the other: keep a channel, or its setter, in a static field to use it in several clips.
/// </summary>
public abstract class Channel
{
    /// <summary>The numbers are a rotation, and fade as one.</summary>
    internal virtual bool IsRotation => false;

    /// <summary>What on this object holds the value.</summary>
    internal abstract EngineObject? FindTarget(SceneObject o);

    internal abstract void Write(EngineObject target, in Vector4 value);

    /// <summary>False when there is no way to read it: such a value can't return to what it was before.</summary>
    internal abstract bool TryRead(EngineObject target, out Vector4 value);

    private protected static EngineObject? Find<T>(SceneObject o) where T : class => o as T as EngineObject ?? o.Get<T>() as EngineObject;
}

/// <summary>A number of a component, or of the object itself.</summary>
public sealed class NumberChannel<T>(Action<T, float> set, Func<T, float>? get = null) : Channel where T : class
{
    private readonly Action<T, float> _set = set;

    internal override EngineObject? FindTarget(SceneObject o) => Find<T>(o);

    internal override void Write(EngineObject target, in Vector4 value) => _set(Unsafe.As<T>(target), value.X);

    internal override bool TryRead(EngineObject target, out Vector4 value)
    {
        value = get is null ? default : new Vector4(get(Unsafe.As<T>(target)));
        return get is not null;
    }

    public override bool Equals(object? other) => other is NumberChannel<T> same && same._set == _set;

    public override int GetHashCode() => _set.GetHashCode();
}

/// <summary>A vector or colour of a component.</summary>
public sealed class VectorChannel<T>(Action<T, Vector4> set, Func<T, Vector4>? get = null, bool isRotation = false) : Channel
    where T : class
{
    private readonly Action<T, Vector4> _set = set;

    internal override bool IsRotation => isRotation;

    internal override EngineObject? FindTarget(SceneObject o) => Find<T>(o);

    internal override void Write(EngineObject target, in Vector4 value) => _set(Unsafe.As<T>(target), value);

    internal override bool TryRead(EngineObject target, out Vector4 value)
    {
        value = get is null ? default : get(Unsafe.As<T>(target));
        return get is not null;
    }

    public override bool Equals(object? other) => other is VectorChannel<T> same && same._set == _set;

    public override int GetHashCode() => _set.GetHashCode();
}
