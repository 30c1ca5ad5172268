using System.Collections;
using System.Runtime.InteropServices;

namespace Brenko.Utility;

/// <summary>
/// A list addressed by absolute index (a note, a frame, an instance), which holds one window of indexes in a ring of
/// slots. The window grows and is trimmed at either end and no element that stays ever moves. An index that becomes
/// active reads as the default value until it is written. Main thread only.
/// </summary>
public sealed partial class GrowingList<T> : IEnumerable<T>, IGrowingList
{
    private const int DefaultCapacity = 32;
    private const int SpareSlots = 4;

    private T[] _data;

    // The slot of the window's first index, up to whole turns of the ring.
    private int _baseDataIndex;

    public GrowingList() : this(DefaultCapacity)
    {
    }

    public GrowingList(int capacity) => _data = new T[capacity];

    public IntRange ActiveRange { get; private set; }

    public int Count => ActiveRange.Length;

    public bool IsReadOnly => false;

    /// <summary>A reference that holds until the next call that grows, trims or reorders the list.</summary>
    public ref T this[int activeIndex] => ref GetActiveElementRef(activeIndex);

    public ref T GetActiveElementRef(int activeIndex)
    {
        var slot = GetElementIndexInActiveRange(activeIndex);
        if (slot < 0) return ref DefaultRefValue<T>.Value;
        return ref _data[slot];
    }

    public bool TryGetActiveElement(int activeIndex, out T result)
    {
        var slot = GetElementIndexInActiveRange(activeIndex);
        result = slot < 0 ? default! : _data[slot];
        return slot >= 0;
    }

    /// <summary>The slot in which an index is kept; -1 outside the window.</summary>
    public int GetElementIndexInActiveRange(int activeIndex)
    {
        var range = ActiveRange;
        if (activeIndex < range.min || activeIndex >= range.max) return -1;
        return SlotOf(activeIndex - range.min);
    }

    /// <summary>Puts a value after the last index of the window.</summary>
    public void Add(T newValue) => SetActiveElement(ActiveRange.max, newValue);

    /// <summary>Stores a value; the window grows to reach the index and takes in all between.</summary>
    public void SetActiveElement(int activeIndex, T newValue)
    {
        EnsureActiveRange(new IntRange(activeIndex, activeIndex + 1));
        _data[GetElementIndexInActiveRange(activeIndex)] = newValue;
    }

    public void EnsureActiveRange(IntRange newRange) => EnsureActiveRange(newRange, out _);

    /// <summary>Grows the window to take in a range and tells which indexes became active by it.</summary>
    public void EnsureActiveRange(IntRange newRange, out IntRange.RangePair extraActivated)
    {
        var range = ActiveRange;
        if (range.Length <= 0)
        {
            EnsureCapacity(newRange.Length);
            ActiveRange = newRange;
            extraActivated = new IntRange.RangePair(newRange, default);
            return;
        }

        var hull = range.GrowToInclude(newRange, out extraActivated);
        if (hull == range) return;

        EnsureCapacity(hull.Length + SpareSlots);
        _baseDataIndex += hull.min - range.min;
        ActiveRange = hull;
    }

    public void EnsureCapacity(int capacity)
    {
        if (_data.Length >= capacity) return;

        var grown = new T[CollectionUtils.PowerOfTwoAbove(capacity)];
        for (var i = 0; i < ActiveRange.Length; i++) grown[i] = _data[SlotOf(i)];
        _baseDataIndex = 0;
        _data = grown;
    }

    /// <summary>Sets the elements of a range back to the default value; the window stays.</summary>
    public void ResetRange(IntRange activeRangeToClear)
    {
        foreach (var index in activeRangeToClear.Clamp(ActiveRange))
            _data[GetElementIndexInActiveRange(index)] = default!;
    }

    /// <summary>Drops every index below the given one. When none is left, the list starts again at index 0.</summary>
    public void RemoveBeforeIndex(int beforeActiveIndex)
    {
        var range = ActiveRange;
        if (beforeActiveIndex >= range.max)
        {
            Clear();
            return;
        }
        if (beforeActiveIndex <= range.min) return;

        ResetRange(new IntRange(range.min, beforeActiveIndex));
        _baseDataIndex += beforeActiveIndex - range.min;
        ActiveRange = new IntRange(beforeActiveIndex, range.max);
    }

    /// <summary>Drops the given index and all above it. Trimmed to its first index, the list goes on there.</summary>
    public void RemoveAfterIndex(int afterActiveIndex)
    {
        var range = ActiveRange;
        if (afterActiveIndex < range.min)
        {
            Clear();
            return;
        }
        if (afterActiveIndex >= range.max) return;

        ResetRange(new IntRange(afterActiveIndex, range.max));
        ActiveRange = new IntRange(range.min, afterActiveIndex);
    }

    public void RemoveOutsideOfRange(IntRange range)
    {
        RemoveBeforeIndex(range.min);
        RemoveAfterIndex(range.max);
    }

    /// <summary>Removes one element; those above it move down by one index.</summary>
    public void RemoveAt(int index)
    {
        var range = ActiveRange;
        if (!IntRangeHelpers.IsIndexInRange(index, range)) return;

        using var kept = ListPool<T>.GetBorrowBlock();
        foreach (var i in range)
            if (i != index)
                kept.List.Add(this[i]);

        ActiveRange = new IntRange(range.min, range.max - 1);
        Rewrite(kept.List);
    }

    /// <summary>Sorts the elements within the window. When the comparison fails, nothing has changed.</summary>
    public void Sort(Comparison<T> sort)
    {
        if (Count < 1) return;

        using var sorted = ListPool<T>.GetBorrowBlock();
        foreach (var element in this) sorted.List.Add(element);
        sorted.List.Sort(sort);
        Rewrite(sorted.List);
    }

    public void Clear()
    {
        ResetRange(ActiveRange);
        ActiveRange = default;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Rewrite(List<T> elements)
    {
        _baseDataIndex = 0;
        Array.Clear(_data);
        CollectionsMarshal.AsSpan(elements).CopyTo(_data);
    }

    private int SlotOf(int offset)
    {
        var slot = (_baseDataIndex + offset) % _data.Length;
        return slot < 0 ? slot + _data.Length : slot;
    }
}
