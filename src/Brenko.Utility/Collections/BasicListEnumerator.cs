namespace Brenko.Utility;

/// <summary>
/// Walks a list or a range of its indexes without allocating. The indexes are fixed at the start, and each element is
/// read anew: when the list shrinks meanwhile, the missing ones read as the default value.
/// </summary>
public struct BasicListEnumerator<T> : IBasicEnumerator<T>
{
    private readonly IReadOnlyList<T>? _list;
    private IntRange.Enumerator _rangeEnumerator;

    public BasicListEnumerator(IReadOnlyList<T>? list) : this(list, new IntRange(0, list?.Count ?? 0))
    {
    }

    public BasicListEnumerator(IReadOnlyList<T>? list, IntRange range) : this(list, range.GetEnumerator())
    {
    }

    private BasicListEnumerator(IReadOnlyList<T>? list, IntRange.Enumerator rangeEnumerator)
    {
        _list = list;
        _rangeEnumerator = rangeEnumerator;
    }

    public readonly int Index => _rangeEnumerator.Current;

    public readonly T Current => _list.GetElementOrDefault(Index)!;

    /// <summary>A fresh walk the other way. It may remove the element it stands on.</summary>
    public readonly BasicListEnumerator<T> Reversed => new(_list, _rangeEnumerator.Reversed);

    public bool MoveNext() => _rangeEnumerator.MoveNext();

    public void Reset() => _rangeEnumerator.Reset();

    public readonly BasicListEnumerator<T> GetEnumerator() => this;

    public readonly BasicEnumeratorWithIndex<T, BasicListEnumerator<T>> WithIndex() => new(this);

    /// <summary>The element at a position counted from the start of the range, wherever the walk stands.</summary>
    public readonly T? GetElementOrDefault(int i) =>
        i >= 0 && i < _rangeEnumerator.Length ? _list.GetElementOrDefault(_rangeEnumerator.Range.min + i) : default;
}
