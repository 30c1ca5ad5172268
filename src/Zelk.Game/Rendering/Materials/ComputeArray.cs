using System.Runtime.CompilerServices;

namespace Zelk.Rendering;

/// <summary>A growing array of plain records that shaders read too. Only what has changed is sent again.</summary>
/// <param name="propertyName">The name under which all shaders find it, or none.</param>
public sealed class ComputeArray<T>(int initialCapacity, string? propertyName = null) : ComputeBufferReference(propertyName)
    where T : unmanaged
{
    private T[] _array = new T[GetCapacityFor(initialCapacity)];
    private int _length;
    private int _firstChanged = int.MaxValue;
    private int _lastChanged = int.MinValue;

    /// <summary>The last update had to make a new buffer: whoever binds it must do so again.</summary>
    public bool didCreateNewBufferWithLastUpdate { get; private set; }

    public int Capacity
    {
        get => _array.Length;
        set => Array.Resize(ref _array, value);
    }

    /// <summary>Growing doubles the capacity, which never shrinks again.</summary>
    public int Length
    {
        get => _length;
        set
        {
            _length = value.Max(0);
            if (_length > Capacity)
                Capacity = GetCapacityFor(_length);
        }
    }

    /// <summary>With all changes in it; none while there is no room for anything.</summary>
    public GpuBuffer? buffer
    {
        get
        {
            UpdateChangedData();
            return CurrentBuffer;
        }
    }

    /// <summary>Writing past the end makes the array longer, with zeroes between.</summary>
    public T this[int index]
    {
        get => _array[index];
        set
        {
            if (index >= _length)
            {
                var oldLength = _length;
                Length = index + 1;
                Array.Clear(_array, oldLength, index - oldLength);
                _firstChanged = _firstChanged.Min(oldLength);
            }

            _firstChanged = _firstChanged.Min(index);
            _lastChanged = _lastChanged.Max(index);
            _array[index] = value;
        }
    }

    public void Add(T element) => this[_length] = element;

    public void Clear() => Length = 0;

    /// <returns>Whether anything was sent.</returns>
    public bool UpdateChangedData()
    {
        didCreateNewBufferWithLastUpdate = false;
        if (CurrentBuffer is { } stale && stale.Count != Capacity)
            DestroyCommandBuffer();
        if (Capacity == 0)
            return false;

        if (CurrentBuffer is not { } current)
        {
            CreateComputeBuffer(Unsafe.SizeOf<T>()).SetData<T>(_array);
            didCreateNewBufferWithLastUpdate = true;
        }
        else
        {
            if (_lastChanged < _firstChanged)
                return false;
            current.SetData<T>(_array.AsSpan(_firstChanged, _lastChanged - _firstChanged + 1), _firstChanged);
        }

        (_firstChanged, _lastChanged) = (int.MaxValue, int.MinValue);
        return true;
    }

    private static int GetCapacityFor(int length) => length <= 0 ? 0 : (int)BitOperations.RoundUpToPowerOf2((uint)length);
}
