namespace Brenko.Engine;

/// <summary>Where the content lies in the view, in the view's own space.</summary>
public partial class ScrollRect
{
    private protected Bounds _contentBounds, _viewBounds;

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
        _viewBounds = new Bounds(new Vector3(view.Center, 0f), new Vector3(view.Size, 0f));
        if (!content.IsAlive())
        {
            _contentBounds = default;
            return;
        }
        var rect = content.Rect;
        _contentBounds = new Bounds(new Vector3(rect.Center, 0f), new Vector3(rect.Size, 0f))
            .Transformed(View.WorldToLocal * content.LocalToWorld);
        FillView(0);
        FillView(1);
    }

    /// <summary>0 or 1 for the axis; anything else is a mistake of the caller.</summary>
    public virtual void SetNormalizedPosition(float value, int axis)
    {
        if (axis is not (0 or 1)) throw new IndexOutOfRangeException($"There is no axis {axis}.");
        if (!content.IsAlive()) return;
        UpdateBounds();
        var hidden = _contentBounds.Size[axis] - _viewBounds.Size[axis];
        var wantedMin = _viewBounds.Min[axis] - value * hidden;
        var position = content.LocalPosition;
        var wanted = position[axis] + wantedMin - _contentBounds.Min[axis];
        if (!(MathF.Abs(position[axis] - wanted) > 0.01f)) return;
        position[axis] = wanted;
        content.LocalPosition = position;
        OnPositionSet(axis);
        UpdateBounds();
    }

    /// <summary>The position on this axis was set, not scrolled.</summary>
    private protected virtual void OnPositionSet(int axis) { }

    /// <summary>How far the content would have to move back into the view after this step.</summary>
    protected virtual Vector2 CalculateOffset(Vector2 delta)
    {
        var offset = Vector2.Zero;
        if (horizontal)
        {
            if (_contentBounds.Min.X + delta.X > _viewBounds.Min.X) offset.X = _viewBounds.Min.X - (_contentBounds.Min.X + delta.X);
            else if (_contentBounds.Max.X + delta.X < _viewBounds.Max.X) offset.X = _viewBounds.Max.X - (_contentBounds.Max.X + delta.X);
        }
        if (vertical)
        {
            if (_contentBounds.Max.Y + delta.Y < _viewBounds.Max.Y) offset.Y = _viewBounds.Max.Y - (_contentBounds.Max.Y + delta.Y);
            else if (_contentBounds.Min.Y + delta.Y > _viewBounds.Min.Y) offset.Y = _viewBounds.Min.Y - (_contentBounds.Min.Y + delta.Y);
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
            var length = _contentBounds.Size[axis];
            scrollbar.Size = length > 0f ? Numbers.Clamp01((_viewBounds.Size[axis] - MathF.Abs(offset[axis])) / length) : 1f;
            scrollbar.SetValueWithoutNotify(GetNormalizedPosition(axis));
        }
    }

    /// <summary>Content smaller than the view counts as filling it, and stands in it by its pivot.</summary>
    private void FillView(int axis)
    {
        var missing = _viewBounds.Size[axis] - _contentBounds.Size[axis];
        if (missing <= 0f) return;
        _contentBounds.center[axis] -= missing * (content!.Pivot[axis] - 0.5f);
        _contentBounds.extents[axis] = _viewBounds.extents[axis];
    }

    private float GetNormalizedPosition(int axis)
    {
        UpdateBounds();
        float view = _viewBounds.Size[axis], whole = _contentBounds.Size[axis];
        if (whole <= view) return _viewBounds.Min[axis] > _contentBounds.Min[axis] ? 1f : 0f;
        return (_viewBounds.Min[axis] - _contentBounds.Min[axis]) / (whole - view);
    }
}
