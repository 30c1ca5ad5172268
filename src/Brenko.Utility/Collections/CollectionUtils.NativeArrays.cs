namespace Brenko.Utility;

public static partial class CollectionUtils
{
    public static int GetLengthOrZero<T>(this NativeArray<T> array) where T : unmanaged => array.Length;

    /// <summary>The element to change in place; the index must be one that the array has.</summary>
    public static ref T GetRef<T>(this NativeArray<T> array, int index) where T : unmanaged =>
        ref array.ToSpan()[index];

    /// <summary>Releases the buffer, if there is one, and empties the variable.</summary>
    public static void SafeDispose<T>(this ref NativeArray<T> array) where T : unmanaged
    {
        array.Free();
        array = default;
    }

    /// <summary>Empties the variable now and releases the buffer once the work that still uses it has ended.</summary>
    public static void SafeDispose<T>(this ref NativeArray<T> array, Task handle) where T : unmanaged
    {
        var buffer = array;
        array = default;
        handle.ContinueWith(_ => buffer.Free(), TaskScheduler.Default);
    }
}
