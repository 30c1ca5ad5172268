using System.Collections;

namespace Brenko.Utility;

/// <summary>
/// A register of distinct items, the enabled ones in front: <see cref="Count"/> and reading by index see only those,
/// everything else works on all. Items change places, so it is walked by index, never as a sequence.
/// </summary>
public sealed class IndexedSet<T> : IList<T>, IReadOnlyList<T> where T : notnull
{
    private readonly List<T> _list = [];
    private readonly Dictionary<T, int> _indexes = [];
    private int _enabledCount;

    /// <summary>The number of enabled items.</summary>
    public int Count => _enabledCount;

    /// <summary>The number of all items.</summary>
    public int Capacity => _list.Count;

    public bool IsReadOnly => false;

    /// <summary>Reads an enabled item. Writing replaces any item by one that is not in the set.</summary>
    public T this[int index]
    {
        get => (uint)index < (uint)_enabledCount ? _list[index] : throw new IndexOutOfRangeException();
        set
        {
            var replaced = _list[index];
            _indexes.Add(value, index);
            _indexes.Remove(replaced);
            _list[index] = value;
        }
    }

    public void Add(T item) => Add(item, true);

    /// <summary>Adds an item that is not in the set yet.</summary>
    public void Add(T item, bool isActive)
    {
        _indexes.Add(item, _list.Count);
        _list.Add(item);
        if (isActive) EnableItem(item);
    }

    /// <summary>Adds an item, or enables or disables it when it is there; true when it was added.</summary>
    public bool AddUnique(T item, bool isActive = true)
    {
        if (!Contains(item))
        {
            Add(item, isActive);
            return true;
        }

        if (isActive) EnableItem(item);
        else DisableItem(item);
        return false;
    }

    /// <summary>False when the set does not hold the item.</summary>
    public bool EnableItem(T item)
    {
        if (!_indexes.TryGetValue(item, out var index)) return false;
        if (index >= _enabledCount) Swap(_enabledCount++, index);
        return true;
    }

    /// <summary>False when the set does not hold the item.</summary>
    public bool DisableItem(T item)
    {
        if (!_indexes.TryGetValue(item, out var index)) return false;
        if (index < _enabledCount) Swap(index, --_enabledCount);
        return true;
    }

    public bool Remove(T item)
    {
        if (!_indexes.TryGetValue(item, out var index)) return false;
        RemoveAt(index);
        return true;
    }

    public void RemoveAt(int index)
    {
        var item = _list[index];
        if (index < _enabledCount)
        {
            Swap(index, --_enabledCount);
            index = _enabledCount;
        }

        var last = _list.Count - 1;
        Swap(index, last);
        _list.RemoveAt(last);
        _indexes.Remove(item);
    }

    public void RemoveAll(Predicate<T> match)
    {
        for (var i = 0; i < _list.Count;)
        {
            if (match(_list[i])) RemoveAt(i);
            else i++;
        }
    }

    public void Clear()
    {
        _list.Clear();
        _indexes.Clear();
        _enabledCount = 0;
    }

    public bool Contains(T item) => _indexes.ContainsKey(item);

    public int IndexOf(T item) => _indexes.TryGetValue(item, out var index) ? index : -1;

    public void CopyTo(T[] array, int arrayIndex) => _list.CopyTo(array, arrayIndex);

    /// <summary>Sorts the enabled items among themselves, and the disabled ones behind them.</summary>
    public void Sort(Comparison<T> sortLayoutFunction)
    {
        var comparer = Comparer<T>.Create(sortLayoutFunction);
        _list.Sort(0, _enabledCount, comparer);
        _list.Sort(_enabledCount, _list.Count - _enabledCount, comparer);
        for (var i = 0; i < _list.Count; i++) _indexes[_list[i]] = i;
    }

    public void Insert(int index, T item) => throw new NotSupportedException(
        "Random Insertion is semantically invalid, since this structure does not guarantee ordering.");

    public IEnumerator<T> GetEnumerator() => throw new NotSupportedException("Walk an indexed set by index.");

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Swap(int index1, int index2)
    {
        if (index1 == index2) return;
        (_list[index1], _list[index2]) = (_list[index2], _list[index1]);
        _indexes[_list[index1]] = index1;
        _indexes[_list[index2]] = index2;
    }
}
