namespace Brenko.Utility;

public static partial class TransformUtils
{
    /// <summary>A rectangle placed in space, by its centre.</summary>
    public struct OrientedRect
    {
        /// <summary>In the rectangle's own units.</summary>
        public Vector2 size;
        public Vector3 position;
        public Quaternion rotation;
        public Vector3 scale;

        public readonly Vector2 ScaledSize => size * new Vector2(scale.X, scale.Y);

        /// <summary>The place of a point given in shares of width and height.</summary>
        public readonly Vector3 GetRelativePoint(Vector2 point) =>
            position + Vector3.Transform(new Vector3(ScaledSize * (point - new Vector2(0.5f)), 0f), rotation);

        public static OrientedRect Lerp(in OrientedRect rect0, in OrientedRect rect1, float t)
        {
            t = t.Clamp01();
            return new OrientedRect
            {
                size = Vector2.Lerp(rect0.size, rect1.size, t),
                position = Vector3.Lerp(rect0.position, rect1.position, t),
                rotation = Quaternion.Slerp(rect0.rotation, rect1.rotation, t),
                scale = Vector3.Lerp(rect0.scale, rect1.scale, t),
            };
        }
    }

    public static OrientedRect GetWorldRect(this RectTransform rect) => GetOrientedRect(rect.LocalToWorld, rect.Rect);

    /// <summary>The other rectangle as it stands in the parent's space.</summary>
    public static OrientedRect GetRelativeOrientedRect(this RectTransform parentRect, RectTransform otherRect) =>
        GetOrientedRect(parentRect.WorldToLocal * otherRect.LocalToWorld, otherRect.Rect);

    /// <summary>Lets the rectangle cover another one, in those properties that the caller drives.</summary>
    public static void SetWorldRect(
        this RectTransform rect, in OrientedRect worldRect, DrivenTransformProperties drivenTransformProperties, Vector2 localOffset)
    {
        var driven = (int)drivenTransformProperties;
        var matrix = rect.Parent!.WorldToLocal * Mat4.TRS(worldRect.position, worldRect.rotation, worldRect.scale);
        var middle = new Vector2(0.5f);
        SetAnchorMin(rect, middle, (AxisFlag)(driven >> 8 & 3));
        SetAnchorMax(rect, middle, (AxisFlag)(driven >> 10 & 3));
        SetPivot(rect, middle, (AxisFlag)(driven >> 14 & 3));
        // Places count from the parent's pivot, anchors from its edges.
        var anchor = (rect.Parent as RectTransform)?.Rect.Center ?? Vector2.Zero;
        SetAnchoredPosition(rect, matrix.Position + new Vector3(localOffset - anchor, 0f), (AxisFlag)(driven >> 1 & 7));
        SetScale(rect, matrix.GetScale(), (AxisFlag)(driven >> 5 & 7));
        SetSizeDelta(rect, worldRect.size, (AxisFlag)(driven >> 12 & 3));
        if ((drivenTransformProperties & DrivenTransformProperties.Rotation) != 0)
            rect.LocalRotation = matrix.Rotation;
    }

    private static OrientedRect GetOrientedRect(in Mat4 matrix, Rect rect) => new()
    {
        size = rect.Size,
        position = matrix.MultiplyPoint(new Vector3(rect.Center, 0f)),
        rotation = matrix.Rotation,
        scale = matrix.GetScale(),
    };
}
