using System.Runtime.CompilerServices;

namespace Brenko.Utility;

/// <summary>
/// A short list as a plain value: four elements lie inside it, and only a fifth takes an array. Removal moves the last
/// element into the gap. Copies share what lies beyond the fourth.
/// </summary>
public struct SmallArray4<T>
{
    public const int SmallCount = 4;

    private const int FirstDynamicLength = 32;
    private const int DynamicGrowth = 4;

    internal FixedSlots fixedArray;
    internal T[]? dynamicArray;

    public int Count { get; private set; }

    public T? this[int index] => this.GetValueRef(index);

    public readonly IntRange GetIndexRange() => new(0, Count);

    public void Add(T value)
    {
        Count++;
        var needed = Count - SmallCount;
        if (needed > 0)
        {
            dynamicArray ??= new T[FirstDynamicLength];
            if (dynamicArray.Length < needed) Array.Resize(ref dynamicArray, dynamicArray.Length * DynamicGrowth);
        }
        this.GetValueRef(Count - 1) = value;
    }

    /// <summary>False when the value is there already.</summary>
    public bool AddUnique(T value)
    {
        if (Contains(value)) return false;
        Add(value);
        return true;
    }

    public bool Contains(T value) => IndexOf(value) >= 0;

    public int IndexOf(T value)
    {
        for (var i = 0; i < Count; i++)
            if (EqualityComparer<T>.Default.Equals(this.GetValueRef(i), value))
                return i;
        return -1;
    }

    public void Remove(T value) => RemoveAt(IndexOf(value));

    public void RemoveAt(int index)
    {
        if (index < 0 || index >= Count) return;
        Utils.Swap(ref this.GetValueRef(index), ref this.GetValueRef(Count - 1));
        Count--;
    }

    public void Clear() => this = default;

    public readonly Enumerator GetEnumerator() => new(this);

    [InlineArray(SmallCount)]
    internal struct FixedSlots
    {
        private T _first;
    }

    /// <summary>Walks a copy of the array.</summary>
    public struct Enumerator(SmallArray4<T> array) : IDisposable
    {
        private SmallArray4<T> _array = array;
        private IntRange.Enumerator _rangeEnum = IntRangeHelpers.GetEnumeratorUntil(array.Count);

        public T Current => _array[_rangeEnum.Current]!;

        public bool MoveNext() => _rangeEnum.MoveNext();

        public void Reset() => _rangeEnum.Reset();

        public readonly Enumerator GetEnumerator() => this;

        public readonly void Dispose()
        {
        }
    }
}
