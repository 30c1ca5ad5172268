namespace Brenko.Utility;

public static class SmallArrayExtensions
{
    /// <summary>The element to change in place; for a bad index a slot of which nothing is read back.</summary>
    public static ref T GetValueRef<T>(this ref SmallArray4<T> array, int index)
    {
        if (index < 0 || index >= array.Count) return ref DefaultRefValue<T>.Value;
        if (index < SmallArray4<T>.SmallCount) return ref array.fixedArray[index];
        return ref array.dynamicArray![index - SmallArray4<T>.SmallCount];
    }
}
