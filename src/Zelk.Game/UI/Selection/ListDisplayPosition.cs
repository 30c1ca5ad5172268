/*
 * Splits a place in a list into a whole index and a fraction, so that the fraction keeps its
 * precision far down a long list. Sums, differences and conversions from float go through
 * Sanitized, which moves whole items from the offset into the index; the constructor and the
 * public fields take any offset as it is. Order goes by distance, equality by the stored fields.
 */
namespace Zelk.UI;

/// <summary>A place in a list between its items: the nearest item, and up to half an item beside it.</summary>
public struct ListDisplayPosition(int index, float offset) : IEquatable<ListDisplayPosition>, IComparable<ListDisplayPosition>
{
    public const float MinValidOffset = -0.5f;

    /// <summary>The largest float below one half.</summary>
    public const float MaxValidOffset = 0.49999997f;

    public int index = index;
    public float offset = offset;

    /// <summary>
    /// Index 2 with offset 0.7 becomes index 3 with offset -0.3. The clamp takes a remainder of 0.5
    /// down to MaxValidOffset.
    /// </summary>
    public readonly ListDisplayPosition Sanitized
    {
        get
        {
            var items = offset.RoundToInt();
            return items == 0
                ? this
                : new ListDisplayPosition(index + items, (offset - items).Clamp(MinValidOffset, MaxValidOffset));
        }
    }

    public static implicit operator ListDisplayPosition(int index) => new(index, 0f);

    public static implicit operator ListDisplayPosition(float offset) => new ListDisplayPosition(0, offset).Sanitized;

    /// <summary>
    /// The index is taken off while still in double, so a large value does not cost the fraction
    /// its precision.
    /// </summary>
    public static implicit operator ListDisplayPosition(double value)
    {
        var index = value.RoundToInt();
        return new ListDisplayPosition(index, ((float)(value - index)).Clamp(MinValidOffset, MaxValidOffset));
    }

    /// <summary>How many items <paramref name="a"/> lies after <paramref name="b"/>.</summary>
    public static float Delta(ListDisplayPosition a, ListDisplayPosition b) => a.offset - b.offset + (a.index - b.index);

    public static ListDisplayPosition operator +(ListDisplayPosition a, ListDisplayPosition b) =>
        new ListDisplayPosition(a.index + b.index, a.offset + b.offset).Sanitized;

    /// <summary>
    /// (4, -0.3) minus (1, 0.4) is (3, -0.7), which becomes (2, 0.3).
    /// </summary>
    public static ListDisplayPosition operator -(ListDisplayPosition a, ListDisplayPosition b) =>
        new ListDisplayPosition(a.index - b.index, a.offset - b.offset).Sanitized;

    public static bool operator ==(ListDisplayPosition a, ListDisplayPosition b) => a.Equals(b);

    public static bool operator !=(ListDisplayPosition a, ListDisplayPosition b) => !a.Equals(b);

    public readonly int CompareTo(ListDisplayPosition other) => Math.Sign(Delta(this, other));

    /// <summary>
    /// (2, 0.5) and (3, -0.5) are unequal here, though CompareTo gives 0 for them.
    /// </summary>
    public readonly bool Equals(ListDisplayPosition other) => index == other.index && offset == other.offset;

    public override readonly bool Equals(object? obj) => obj is ListDisplayPosition other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(index, offset);
}
