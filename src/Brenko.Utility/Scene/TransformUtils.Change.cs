/*
 * Brings a rectangle's properties to wanted values, axis by axis, and spares the assignment when
 * nothing has really changed. The private setters share one path: read the property, pass it with
 * the flags through UpdateVector or UpdateVector3, and write the result back only when that
 * reports movement. The public setters for pivot, anchors and hide flags assign without this
 * comparison.
 */
namespace Brenko.Utility;

/// <summary>Writes only what moves by more than a thousandth, so that the layout is left alone by what stands still.</summary>
public static partial class TransformUtils
{
    /// <summary>
    /// The limit itself does not count as movement. Since the comparison is with the value the
    /// property holds, not with the last one asked for, small steps in one direction add up until
    /// they are written.
    /// </summary>
    private const float Movement = 0.001f;

    /// <summary>Takes the wanted components that the flags name, and keeps the others.</summary>
    /// <returns>Whether one of them has moved.</returns>
    public static bool UpdateVector(Vector2 old, Vector2 desired, AxisFlag axisFlag, out Vector2 newValue)
    {
        // An axis that is not named keeps its old value and so can't count as moved. From (1, 2)
        // towards (5, 6) with only X named, this gives (5, 2) and true.
        newValue = new Vector2(
            (axisFlag & AxisFlag.X) != 0 ? desired.X : old.X,
            (axisFlag & AxisFlag.Y) != 0 ? desired.Y : old.Y);
        // One moved axis is enough for the setters to write the whole vector, including a smaller
        // difference on the other axis. The out value is filled in even when the answer is false.
        return HasMoved(old.X, newValue.X) || HasMoved(old.Y, newValue.Y);
    }

    /// <inheritdoc cref="UpdateVector"/>
    public static bool UpdateVector3(Vector3 old, Vector3 desired, AxisFlag axisFlag, out Vector3 newValue)
    {
        newValue = new Vector3(
            (axisFlag & AxisFlag.X) != 0 ? desired.X : old.X,
            (axisFlag & AxisFlag.Y) != 0 ? desired.Y : old.Y,
            (axisFlag & AxisFlag.Z) != 0 ? desired.Z : old.Z);
        return HasMoved(old.X, newValue.X) || HasMoved(old.Y, newValue.Y) || HasMoved(old.Z, newValue.Z);
    }

    public static void SetPivotX(this RectTransform? rect, float x)
    {
        if (rect.IsAlive())
            rect.Pivot = rect.Pivot with { X = x };
    }

    /// <summary>Both anchors stand at x then; their heights stay.</summary>
    public static void SetAnchorX(this RectTransform? rect, float x)
    {
        if (!rect.IsAlive())
            return;
        rect.AnchorMin = rect.AnchorMin with { X = x };
        rect.AnchorMax = rect.AnchorMax with { X = x };
    }

    public static void SetHideFlagsOnAllChildrenInclusive(this Transform? transform, HideFlags hideFlags)
    {
        // The enumeration yields the transform itself before its descendants, which makes this
        // inclusive.
        foreach (var child in transform.AllChildrenTransformsRecursive())
            child!.SceneObject.HideFlags = hideFlags;
    }

    // What was not a number counts as unmoved.
    private static bool HasMoved(float old, float now) => MathF.Abs(old - now) > Movement;

    private static void SetAnchorMin(RectTransform rect, Vector2 desired, AxisFlag axes)
    {
        if (UpdateVector(rect.AnchorMin, desired, axes, out var value))
            rect.AnchorMin = value;
    }

    private static void SetAnchorMax(RectTransform rect, Vector2 desired, AxisFlag axes)
    {
        if (UpdateVector(rect.AnchorMax, desired, axes, out var value))
            rect.AnchorMax = value;
    }

    /// <summary>
    /// Depth takes part here and in SetScale, so the Z flag matters; the setters for
    /// two-dimensional values ignore it.
    /// </summary>
    private static void SetAnchoredPosition(RectTransform rect, Vector3 desired, AxisFlag axes)
    {
        if (UpdateVector3(rect.AnchoredPosition3D, desired, axes, out var value))
            rect.AnchoredPosition3D = value;
    }

    private static void SetSizeDelta(RectTransform rect, Vector2 desired, AxisFlag axes)
    {
        if (UpdateVector(rect.SizeDelta, desired, axes, out var value))
            rect.SizeDelta = value;
    }

    private static void SetScale(RectTransform rect, Vector3 desired, AxisFlag axes)
    {
        if (UpdateVector3(rect.LocalScale, desired, axes, out var value))
            rect.LocalScale = value;
    }

    private static void SetPivot(RectTransform rect, Vector2 desired, AxisFlag axes)
    {
        if (UpdateVector(rect.Pivot, desired, axes, out var value))
            rect.Pivot = value;
    }
}
