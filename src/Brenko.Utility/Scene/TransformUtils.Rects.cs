namespace Brenko.Utility;

public static partial class TransformUtils
{
    /// <summary>
    /// Puts a rectangle between two others. Beyond 0 and 1 it goes on past them, except for its pivot. The flags name the
    /// axes of everything but the rotation.
    /// </summary>
    public static void LerpRectTransform(
        RectTransform applyTo, RectTransform a, RectTransform b, float t, AxisFlag allowedSizeAxes = AxisFlag.All) =>
        Apply(
            applyTo, allowedSizeAxes,
            Vector2.Lerp(a.AnchorMin, b.AnchorMin, t),
            Vector2.Lerp(a.AnchorMax, b.AnchorMax, t),
            Vector3.Lerp(a.AnchoredPosition3D, b.AnchoredPosition3D, t),
            Vector2.Lerp(a.SizeDelta, b.SizeDelta, t),
            Vector3.Lerp(a.LocalScale, b.LocalScale, t),
            Vector2.Lerp(a.Pivot, b.Pivot, t.Clamp01()),
            Quaternion.Slerp(a.LocalRotation, b.LocalRotation, t));

    /// <summary>Puts a rectangle where another one stands in its own parent.</summary>
    public static void ApplyRectTransform(RectTransform applyTo, RectTransform a, AxisFlag allowedSizeAxes = AxisFlag.All) =>
        Apply(
            applyTo, allowedSizeAxes, a.AnchorMin, a.AnchorMax, a.AnchoredPosition3D, a.SizeDelta, a.LocalScale, a.Pivot,
            a.LocalRotation);

    /// <summary>All properties that lie on these axes. The rotation is always among them.</summary>
    public static DrivenTransformProperties GetDrivenTransformPropertiesForAxisFlags(AxisFlag axisFlag)
    {
        var driven = DrivenTransformProperties.Rotation;
        if ((axisFlag & AxisFlag.X) != 0)
            driven |= DrivenTransformProperties.AllX;
        if ((axisFlag & AxisFlag.Y) != 0)
            driven |= DrivenTransformProperties.AllY;
        if ((axisFlag & AxisFlag.Z) != 0)
            driven |= DrivenTransformProperties.AllZ;
        return driven;
    }

    /// <summary>The axes that these properties lie on. A rotation lies on all.</summary>
    public static AxisFlag GetAxisFlagsForDrivenProperties(DrivenTransformProperties drivenTransformProperties)
    {
        const DrivenTransformProperties rotation = DrivenTransformProperties.Rotation;
        var axes = AxisFlag.None;
        if ((drivenTransformProperties & (DrivenTransformProperties.AllX | rotation)) != 0)
            axes |= AxisFlag.X;
        if ((drivenTransformProperties & (DrivenTransformProperties.AllY | rotation)) != 0)
            axes |= AxisFlag.Y;
        if ((drivenTransformProperties & (DrivenTransformProperties.AllZ | rotation)) != 0)
            axes |= AxisFlag.Z;
        return axes;
    }

    /// <summary>
    /// A rectangle of one space in another, from the place of its lower left corner to that of its upper right one.
    /// Mirrored, its size is negative.
    /// </summary>
    public static Rect GetRelativeBoundsOfRectTransform(Transform baseTransform, Transform otherTransform, Rect otherLocalRect)
    {
        var min = baseTransform.PointToLocal(otherTransform.PointToWorld(new Vector3(otherLocalRect.Min, 0f)));
        var max = baseTransform.PointToLocal(otherTransform.PointToWorld(new Vector3(otherLocalRect.Max, 0f)));
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }

    /// <inheritdoc cref="GetRelativeBoundsOfRectTransform(Transform, Transform, Rect)"/>
    public static Rect GetRelativeBoundsOfRectTransform(Transform baseTransform, RectTransform otherTransform) =>
        GetRelativeBoundsOfRectTransform(baseTransform, otherTransform, otherTransform.Rect);

    /// <summary>In pixels, from the place of the lower left corner to that of the upper right one.</summary>
    public static Rect RectTransformToScreenSpace(this RectTransform rect)
    {
        var root = UIUtils.GetRootCanvas(rect);
        var camera = root.IsAlive() && root.Mode != CanvasMode.Overlay ? root.WorldCamera : null;
        if (camera.IsAlive() && root!.Mode == CanvasMode.Camera && root.Transform is RectTransform { Rect: { width: > 0f, height: > 0f } view })
        {
            // The canvas fills the view. It is still where the camera was in the last frame.
            var place = GetRelativeBoundsOfRectTransform(root.Transform, rect);
            var pixels = camera.PixelSize / view.Size;
            return new Rect((place.Min - view.Min) * pixels, place.Size * pixels);
        }
        var min = ScreenSpace.FromWorld(camera, rect.PointToWorld(new Vector3(rect.Rect.Min, 0f)));
        var max = ScreenSpace.FromWorld(camera, rect.PointToWorld(new Vector3(rect.Rect.Max, 0f)));
        return new Rect(min, max - min);
    }

    private static void Apply(
        RectTransform applyTo, AxisFlag axes, Vector2 anchorMin, Vector2 anchorMax, Vector3 anchoredPosition, Vector2 sizeDelta,
        Vector3 scale, Vector2 pivot, Quaternion rotation)
    {
        SetAnchorMin(applyTo, anchorMin, axes);
        SetAnchorMax(applyTo, anchorMax, axes);
        SetAnchoredPosition(applyTo, anchoredPosition, axes);
        SetSizeDelta(applyTo, sizeDelta, axes);
        SetScale(applyTo, scale, axes);
        SetPivot(applyTo, pivot, axes);
        applyTo.LocalRotation = rotation;
    }
}
