namespace Brenko.Engine;

/// <summary>Where the content lies in the view, in the view's own space.</summary>
public partial class ScrollRect
{
    protected Bounds ContentBounds { get; private set; }

    protected Bounds ViewBounds { get; private set; }

    /// <summary>0 is left and bottom, 1 right and top.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(HorizontalNormalizedPosition, VerticalNormalizedPosition);
        set
        {
            SetNormalizedPosition(value.X, 0);
            SetNormalizedPosition(value.Y, 1);
        }
    }

    public float HorizontalNormalizedPosition { get => GetNormalizedPosition(0); set => SetNormalizedPosition(value, 0); }

    public float VerticalNormalizedPosition { get => GetNormalizedPosition(1); set => SetNormalizedPosition(value, 1); }

    public void UpdateBounds()
    {
        var view = View.Rect;
        ViewBounds = new Bounds(new Vector3(view.Center, 0f), new Vector3(view.Size, 0f));
        if (!content.IsAlive())
        {
            ContentBounds = default;
            return;
        }
        var rect = content.Rect;
        var bounds = new Bounds(new Vector3(rect.Center, 0f), new Vector3(rect.Size, 0f))
            .Transformed(View.WorldToLocal * content.LocalToWorld);
        ContentBounds = FillView(FillView(bounds, 0), 1);
    }

    /// <summary>0 or 1 for the axis; anything else is a mistake of the caller.</summary>
    public virtual void SetNormalizedPosition(float value, int axis)
    {
        if (axis is not (0 or 1)) throw new IndexOutOfRangeException($"There is no axis {axis}.");
        if (!content.IsAlive()) return;
        UpdateBounds();
        var hidden = ContentBounds.Size[axis] - ViewBounds.Size[axis];
        var wantedMin = ViewBounds.Min[axis] - value * hidden;
        var position = content.LocalPosition;
        var wanted = position[axis] + wantedMin - ContentBounds.Min[axis];
        if (!(MathF.Abs(position[axis] - wanted) > 0.01f)) return;
        position[axis] = wanted;
        content.LocalPosition = position;
        OnPositionSet(axis);
        UpdateBounds();
    }

    /// <summary>The position on this axis was set, not scrolled.</summary>
    protected virtual void OnPositionSet(int axis) { }

    /// <summary>How far the content would have to move back into the view after this step.</summary>
    protected virtual Vector2 CalculateOffset(Vector2 delta)
    {
        var offset = Vector2.Zero;
        if (horizontal)
        {
            if (ContentBounds.Min.X + delta.X > ViewBounds.Min.X) offset.X = ViewBounds.Min.X - (ContentBounds.Min.X + delta.X);
            else if (ContentBounds.Max.X + delta.X < ViewBounds.Max.X) offset.X = ViewBounds.Max.X - (ContentBounds.Max.X + delta.X);
        }
        if (vertical)
        {
            if (ContentBounds.Max.Y + delta.Y < ViewBounds.Max.Y) offset.Y = ViewBounds.Max.Y - (ContentBounds.Max.Y + delta.Y);
            else if (ContentBounds.Min.Y + delta.Y > ViewBounds.Min.Y) offset.Y = ViewBounds.Min.Y - (ContentBounds.Min.Y + delta.Y);
        }
        return offset;
    }

    /// <summary>
    /// Shows size and place on the scrollbars without their listeners: they would pull content that is stretched past its
    /// edge straight back.
    /// </summary>
    protected void UpdateScrollbars(Vector2 offset)
    {
        Show(HorizontalScrollbar, 0);
        Show(VerticalScrollbar, 1);

        void Show(Scrollbar? scrollbar, int axis)
        {
            if (scrollbar is null) return;
            var length = ContentBounds.Size[axis];
            scrollbar.Size = length > 0f ? Numbers.Clamp01((ViewBounds.Size[axis] - MathF.Abs(offset[axis])) / length) : 1f;
            scrollbar.SetValueWithoutNotify(GetNormalizedPosition(axis));
        }
    }

    /// <summary>Content smaller than the view counts as filling it, and stands in it by its pivot.</summary>
    private Bounds FillView(Bounds bounds, int axis)
    {
        var missing = ViewBounds.Size[axis] - bounds.Size[axis];
        if (missing <= 0f) return bounds;
        bounds.center[axis] -= missing * (content!.Pivot[axis] - 0.5f);
        bounds.extents[axis] = ViewBounds.extents[axis];
        return bounds;
    }

    private float GetNormalizedPosition(int axis)
    {
        UpdateBounds();
        float view = ViewBounds.Size[axis], whole = ContentBounds.Size[axis];
        if (whole <= view) return ViewBounds.Min[axis] > ContentBounds.Min[axis] ? 1f : 0f;
        return (ViewBounds.Min[axis] - ContentBounds.Min[axis]) / (whole - view);
    }
}
