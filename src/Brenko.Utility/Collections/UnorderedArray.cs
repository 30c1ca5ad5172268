namespace Brenko.Utility;

/// <summary>
/// A growing array for elements whose order does not matter: removal moves the last element into the gap, and a
/// reference by a bad index reads as the default value. Remove only while walking backwards.
/// </summary>
public sealed partial class UnorderedArray<T>
{
    private const int DefaultCapacity = 32;

    private static T _defaultRef = default!;

    public UnorderedArray() : this(DefaultCapacity)
    {
    }

    public UnorderedArray(int initialCapacity) => Values = new T[Math.Max(initialCapacity, 1)];

    /// <summary>The elements in use. Setting it to 0 reuses the storage without clearing it.</summary>
    public int Length { get; set; }

    /// <summary>The storage, of which the first <see cref="Length"/> slots are in use.</summary>
    public T[] Values { get; private set; }

    public IntRange IndexRange => new(0, Length);

    public static ref T DefaultRef
    {
        get
        {
            _defaultRef = default!;
            return ref _defaultRef;
        }
    }

    /// <summary>A reference that holds until the next call that adds, removes or clears.</summary>
    public ref T this[int index] => ref GetElementRefOrDefault(index);

    public ref T GetElementRefOrDefault(int index)
    {
        if ((uint)index >= (uint)Length) return ref DefaultRef;
        return ref Values[index];
    }

    public void Add(T val)
    {
        if (Length >= Values.Length) Resize(Values.Length * 2);
        Values[Length++] = val;
    }

    public void EnsureCapacity(int capacity)
    {
        if (Values.Length < capacity) Resize(capacity);
    }

    public void RemoveAt(int index)
    {
        if ((uint)index >= (uint)Length) throw new IndexOutOfRangeException();

        Length--;
        Values[index] = Values[Length];
        Values[Length] = default!;
    }

    public void Remove(T val)
    {
        var index = Array.IndexOf(Values, val, 0, Length);
        if (index >= 0) RemoveAt(index);
    }

    public bool Contains(T value) => Array.IndexOf(Values, value, 0, Length) >= 0;

    /// <summary>Takes the last element off; the default value when there is none.</summary>
    public T? Pop()
    {
        if (Length == 0) return default;

        var last = Values[--Length];
        Values[Length] = default!;
        return last;
    }

    /// <summary>The last element, left in place; the default value when there is none.</summary>
    public T? End() => Length == 0 ? default : Values[Length - 1];

    public void Clear()
    {
        Array.Clear(Values, 0, Length);
        Length = 0;
    }

    public Enumerator GetEnumerator() => new(this);

    private void Resize(int capacity)
    {
        var grown = new T[capacity];
        Array.Copy(Values, grown, Values.Length);
        Values = grown;
    }
}
