using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Brenko.Utility;

/// <summary>
/// Setters that write only what differs and tell whether they wrote, so that what depends on a value is rebuilt only
/// when it changed; and small helpers over single values.
/// </summary>
public static partial class Utils
{
    public static bool UpdateValue<T>(ref T setOnReference, T newValue) where T : struct, IEquatable<T>
    {
        if (setOnReference.Equals(newValue)) return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>An empty value is always filled, and that is a change.</summary>
    public static bool UpdateValue<T>(ref T? setOnReference, T newValue) where T : struct, IEquatable<T>
    {
        if (setOnReference.HasValue && setOnReference.GetValueOrDefault().Equals(newValue)) return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>For enumerations and other values that have no equality of their own.</summary>
    public static bool UpdateStruct<T>(ref T setOnReference, T newValue) where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(setOnReference, newValue)) return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>An equal new object is not taken: the old one stays.</summary>
    public static bool UpdateClass<T>(ref T? setOnReference, T? newValue) where T : class, IEquatable<T>
    {
        if (ReferenceEquals(setOnReference, newValue)) return false;
        if (setOnReference != null && newValue != null && setOnReference.Equals(newValue)) return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>Only the very same object counts as no change.</summary>
    public static bool SetIfDifferent<T>(ref T? setOnReference, T? newValue) where T : class
    {
        if (ReferenceEquals(setOnReference, newValue)) return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>Raises the variable to a larger value.</summary>
    public static bool UpdateMaxValue<T>(ref T setOnReference, T newValue) where T : struct, IComparable<T>
    {
        if (setOnReference.CompareTo(newValue) >= 0) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateMaxValue<T>(ref T? setOnReference, T? newValue) where T : struct, IComparable<T>
    {
        if (!newValue.HasValue) return false;
        if (setOnReference.HasValue && setOnReference.GetValueOrDefault().CompareTo(newValue.GetValueOrDefault()) >= 0)
            return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>Lowers the variable to a smaller value.</summary>
    public static bool UpdateMinValue<T>(ref T setOnReference, T newValue) where T : struct, IComparable<T>
    {
        if (setOnReference.CompareTo(newValue) <= 0) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateMinValue<T>(ref T? setOnReference, T? newValue) where T : struct, IComparable<T>
    {
        if (!newValue.HasValue) return false;
        if (setOnReference.HasValue && setOnReference.GetValueOrDefault().CompareTo(newValue.GetValueOrDefault()) <= 0)
            return false;
        setOnReference = newValue;
        return true;
    }

    /// <summary>Moves the variable to the nearer bound when it lies outside; both bounds are inside.</summary>
    public static bool UpdateToBeWithinRange<T>(ref T setOnReference, T minValue, T maxValue)
        where T : struct, IComparable<T> =>
        UpdateMaxValue(ref setOnReference, minValue) || UpdateMinValue(ref setOnReference, maxValue);

    public static void Swap<T>(ref T a, ref T b) => (a, b) = (b, a);

    public static void SwapWith<T>(this ref T a, ref T b) where T : struct => (a, b) = (b, a);

    public static (T, T) OrderedPair<T>((T first, T second) pair) where T : struct, IComparable<T> =>
        pair.first.CompareTo(pair.second) > 0 ? (pair.second, pair.first) : pair;

    /// <summary>Compares two values as raw memory, bytes between their fields included.</summary>
    public static int UnsafeMemCmp<T>(ref readonly T a, ref readonly T b) where T : struct =>
        BytesOf(in a).SequenceCompareTo(BytesOf(in b));

    public static T? ConvertToType<T>(object? convertFrom) => convertFrom is T converted ? converted : default;

    /// <summary>Disposes what the variable holds and empties it.</summary>
    public static void Dispose<T>(ref T? disposable) where T : class, IDisposable
    {
        disposable?.Dispose();
        disposable = null;
    }

    /// <summary>1 for the positive side, else -1 for the negative one, else 0.</summary>
    public static int ToUnilateral((bool positive, bool negative) positiveAndNegative)
    {
        if (positiveAndNegative.positive) return 1;
        return positiveAndNegative.negative ? -1 : 0;
    }

    private static ReadOnlySpan<byte> BytesOf<T>(ref readonly T value) where T : struct =>
        MemoryMarshal.CreateReadOnlySpan(ref Unsafe.As<T, byte>(ref Unsafe.AsRef(in value)), Unsafe.SizeOf<T>());
}
