namespace Brenko.Utility;

/// <summary>
/// Walks the direct children of a transform without allocating. Forwards it sees children that come and go meanwhile;
/// backwards it survives that the current one goes.
/// </summary>
public struct EachChildTransformEnumerator
{
    private readonly Transform? _transform;
    private readonly bool _backwards;
    private IntRange.Enumerator _rangeEnum;

    public EachChildTransformEnumerator(Transform? transform, int direction = 1)
        : this(transform, new IntRange.Enumerator(new IntRange(0, transform.GetChildCountOrZero()), direction)) =>
        _backwards = direction < 0;

    public EachChildTransformEnumerator(Transform? transform, IntRange.Enumerator rangeEnum)
    {
        _transform = transform;
        _rangeEnum = rangeEnum;
        _rangeEnum.Reset();
    }

    public readonly int Count => _transform.GetChildCountOrZero();

    public readonly int Index => _rangeEnum.Current;

    public readonly Transform? Current => _transform.GetChildOrNull(Index);

    /// <summary>All children that there are now, the other way round.</summary>
    public readonly EachChildTransformEnumerator Reversed => new(_transform, _backwards ? 1 : -1);

    public bool MoveNext()
    {
        _rangeEnum.MoveNext();
        return (uint)Index < (uint)Count;
    }

    public void Reset() => _rangeEnum.Reset();

    public readonly EachChildTransformEnumerator GetEnumerator() => this;
}
