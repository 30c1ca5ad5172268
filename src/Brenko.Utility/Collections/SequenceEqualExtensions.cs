namespace Brenko.Utility;

/// <summary>Tells whether two lists hold the same in the same order; no list counts as an empty one.</summary>
public static class SequenceEqualExtensions
{
    public static bool EqualsList<T>(this IReadOnlyList<T>? a, IReadOnlyList<T>? b)
    {
        if (ReferenceEquals(a, b)) return true;

        var count = a.GetLengthOrZero();
        if (count != b.GetLengthOrZero()) return false;

        for (var i = 0; i < count; i++)
            if (!EqualityComparer<T>.Default.Equals(b![i], a![i]))
                return false;
        return true;
    }

    /// <summary>The same, but only the very same objects match.</summary>
    public static bool EqualsListReferences<T, T2>(this IReadOnlyList<T>? a, IReadOnlyList<T2>? b)
        where T : class?
        where T2 : class?
    {
        if (ReferenceEquals(a, b)) return true;

        var count = a.GetLengthOrZero();
        if (count != b.GetLengthOrZero()) return false;

        for (var i = 0; i < count; i++)
            if (!ReferenceEquals(a![i], b![i]))
                return false;
        return true;
    }
}
