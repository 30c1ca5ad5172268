using System.Runtime.InteropServices;

namespace Brenko.Utility;

/// <summary>
/// A buffer of plain values that the garbage collector neither moves nor frees, for work that runs beside the frame.
/// Copies share the buffer: one owner releases it, with
/// <see cref="CollectionUtils.SafeDispose{T}(ref NativeArray{T})"/>.
/// </summary>
public readonly unsafe struct NativeArray<T> where T : unmanaged
{
    private readonly T* _data;

    public NativeArray(int length)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(length);
        _data = (T*)NativeMemory.AllocZeroed((nuint)length, (nuint)sizeof(T));
        Length = length;
    }

    public int Length { get; }

    public bool IsCreated => _data != null;

    /// <summary>Valid until the buffer is released.</summary>
    public Span<T> ToSpan() => new(_data, Length);

    internal void Free() => NativeMemory.Free(_data);
}
