/*
 * Measures the active children and then places them along lineAxis, 0 for width and 1 for height.
 * A layout runs in four steps that share _children and the measured sums: horizontal input,
 * horizontal placing, vertical input, vertical placing. Only the first step gathers the children,
 * and each placing relies on the input step of its axis. Setters and events merely mark the
 * rectangle for such a run.
 */
namespace Brenko.Engine;

/// <summary>Lays out its active children in a line, and asks for as much room as they want together.</summary>
public abstract class LayoutGroup(int lineAxis) : UIBehaviour, ILayoutElement, ILayoutGroup
{
    [Stored] private Margins _padding;
    [Stored] private float _spacing;
    [Stored] private Alignment _childAlignment;
    [Stored] private bool _controlWidth = true, _controlHeight = true;
    [Stored] private bool _expandWidth, _expandHeight;

    /// <summary>
    /// Gathered by CalculateLayoutInputHorizontal and reused by the later steps, in the order of
    /// the transform's children.
    /// </summary>
    private readonly List<RectTransform> _children = [];
    /// <summary>
    /// X is for widths and Y for heights, so an axis number indexes them. Minimum and preferred
    /// include padding and spacing; flexible is a bare sum or maximum of shares.
    /// </summary>
    private Vector2 _min, _preferred, _flexible;

    public Margins Padding { get => _padding; set => Set(ref _padding, value); }
    public float Spacing { get => _spacing; set => Set(ref _spacing, value); }

    /// <summary>Where the children stand when they leave room.</summary>
    public Alignment ChildAlignment { get => _childAlignment; set => Set(ref _childAlignment, value); }

    /// <summary>Sets the children's widths as they want them. Off, they keep their own.</summary>
    public bool ControlWidth { get => _controlWidth; set => Set(ref _controlWidth, value); }
    public bool ControlHeight { get => _controlHeight; set => Set(ref _controlHeight, value); }

    /// <summary>Children that want no share of the spare room get one as if they wanted 1.</summary>
    public bool ExpandWidth { get => _expandWidth; set => Set(ref _expandWidth, value); }
    public bool ExpandHeight { get => _expandHeight; set => Set(ref _expandHeight, value); }

    public float MinWidth => _min.X;
    public float PreferredWidth => _preferred.X;
    public float FlexibleWidth => _flexible.X;
    public float MinHeight => _min.Y;
    public float PreferredHeight => _preferred.Y;
    public float FlexibleHeight => _flexible.Y;
    public int LayoutPriority => 0;

    public void CalculateLayoutInputHorizontal()
    {
        FindChildren();
        CalculateInput(0);
    }

    public void CalculateLayoutInputVertical() => CalculateInput(1);

    public void SetLayoutHorizontal() => SetLayout(0);

    public void SetLayoutVertical() => SetLayout(1);

    protected internal override void OnEnable() => MarkDirty();

    /// <summary>
    /// Marks directly, because MarkDirty does nothing for a group that is not active and enabled.
    /// </summary>
    protected internal override void OnDisable() => LayoutRebuilder.MarkForRebuild(RectTransform);

    protected internal override void OnRectChanged()
    {
        // Layout itself changes rectangles; marking during its run would ask for another one each
        // time.
        if (!CanvasUpdates.IsRebuildingLayout) MarkDirty();
    }

    protected internal override void OnChildrenChanged() => MarkDirty();

    protected internal override void OnAnimated() => MarkDirty();

    private void MarkDirty()
    {
        if (IsActiveAndEnabled) LayoutRebuilder.MarkForRebuild(RectTransform);
    }

    /// <summary>
    /// Marks only on a real change. While the group is inactive the value is just stored, and
    /// OnEnable marks later.
    /// </summary>
    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkDirty();
    }

    private void FindChildren()
    {
        _children.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i) is RectTransform child && child.SceneObject.ActiveInHierarchy && !IsIgnored(child))
                _children.Add(child);
    }

    /// <summary>
    /// One active component that says so is enough; a disabled one has no say.
    /// </summary>
    private static bool IsIgnored(RectTransform child)
    {
        var components = child.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
            if (components[i] is ILayoutIgnorer { IgnoreLayout: true } and not Behaviour { IsActiveAndEnabled: false }) return true;
        return false;
    }

    /// <summary>
    /// Along the line sizes add up, across it the largest counts. Children preferring 30 and 50,
    /// with spacing 10 and padding of 5 on each side, give 100 along the line and 60 across.
    /// </summary>
    private void CalculateInput(int axis)
    {
        float min = 0f, preferred = 0f, flexible = 0f;
        foreach (var child in _children)
        {
            var size = ReadSize(child, axis);
            if (axis == lineAxis) (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);
            else
                (min, preferred, flexible) =
                    (MathF.Max(min, size.Min), MathF.Max(preferred, size.Preferred), MathF.Max(flexible, size.Flexible));
        }
        // Without children the count would be -1 and the spacing would be taken off, hence the
        // lower bound of 0.
        var between = axis == lineAxis ? _spacing * Math.Max(_children.Count - 1, 0) : 0f;
        _min[axis] = min + between + _padding.Along(axis);
        // The group's wish is not less than the sum or maximum of its children's minimums.
        _preferred[axis] = MathF.Max(min, preferred) + between + _padding.Along(axis);
        _flexible[axis] = flexible;
    }

    private void SetLayout(int axis)
    {
        var inner = RectTransform.Rect.Size[axis] - _padding.Along(axis);
        if (axis == lineAxis) LayOutInLine(axis, inner);
        else foreach (var child in _children) LayOutAcross(child, axis, inner);
    }

    private void LayOutAcross(RectTransform child, int axis, float inner)
    {
        var size = ReadSize(child, axis);
        // A flexible child fills the room; others stop at their preferred length and do not go
        // below their minimum. With 100 inside and a preferred 60, centring leaves 40 * 0.5 = 20
        // before the child.
        var length = Numbers.Clamp(inner, size.Min, size.Flexible > 0f ? inner : size.Preferred);
        Place(child, axis, StartOf(axis) + (inner - length) * AlignmentAlong(axis), length);
    }

    private void LayOutInLine(int axis, float inner)
    {
        var between = _spacing * Math.Max(_children.Count - 1, 0);
        // Padding and spacing are taken off again, which leaves the sums of the children alone.
        float min = _min[axis] - _padding.Along(axis) - between, preferred = _preferred[axis] - _padding.Along(axis) - between;
        var room = inner - between;
        // Between all minimums and all wishes everybody gives way by the same share.
        var wishes = min == preferred ? 1f : Numbers.Clamp01((room - min) / (preferred - min));
        var spare = MathF.Max(room - preferred, 0f);
        // Spare room of 60 for children with shares 1 and 2 gives 20 for each share, so 20 and 40.
        var sharePerFlexible = _flexible[axis] > 0f ? spare / _flexible[axis] : 0f;
        // Flexible children use up the spare room; only without them is there any left for the
        // alignment to shift.
        var at = StartOf(axis) + (_flexible[axis] > 0f ? 0f : spare * AlignmentAlong(axis));
        foreach (var child in _children)
        {
            var size = ReadSize(child, axis);
            var length = Numbers.LerpUnclamped(size.Min, size.Preferred, wishes) + size.Flexible * sharePerFlexible;
            Place(child, axis, at, length);
            at += length + _spacing;
        }
    }

    private (float Min, float Preferred, float Flexible) ReadSize(RectTransform child, int axis)
    {
        var (controls, expands) = axis == 0 ? (_controlWidth, _expandWidth) : (_controlHeight, _expandHeight);
        if (!controls)
        {
            // Its own length serves as both minimum and wish, so a lack of room does not squeeze
            // it.
            var own = child.Rect.Size[axis];
            return (own, own, expands ? 1f : 0f);
        }
        var flexible = LayoutSizes.Flexible(child, axis);
        return (LayoutSizes.Min(child, axis), LayoutSizes.Preferred(child, axis), expands ? MathF.Max(flexible, 1f) : flexible);
    }

    /// <summary>Counted from the left, and from the top down.</summary>
    private float StartOf(int axis) => axis == 0 ? _padding.left : _padding.top;

    /// <summary>
    /// The names run in rows of three, so the remainder is the column and the quotient the row.
    /// MiddleRight is 5: 5 % 3 = 2 gives 1 across, 5 / 3 = 1 gives 0.5 down.
    /// </summary>
    private float AlignmentAlong(int axis) => (axis == 0 ? (int)_childAlignment % 3 : (int)_childAlignment / 3) * 0.5f;

    private void Place(RectTransform child, int axis, float start, float length)
    {
        // Copies in which only this axis is changed, so the other one is written back as it was.
        var (min, max, delta, position) = (child.AnchorMin, child.AnchorMax, child.SizeDelta, child.AnchoredPosition);
        var controls = axis == 0 ? _controlWidth : _controlHeight;
        var own = child.Rect.Size[axis];
        if (!controls)
        {
            // Its share of the spare room stays empty round it.
            start += (length - own) * AlignmentAlong(axis);
            length = own;
        }
        // Both anchors meet on the left or top edge, which makes the size delta the length itself
        // and the position a distance from that edge.
        min[axis] = max[axis] = axis == 0 ? 0f : 1f;
        delta[axis] = length;
        // Places the pivot, and y grows upwards, so distances from the top turn negative. Start
        // 10, length 40 and pivot 0.5 give 30 for x and -30 for y.
        position[axis] = axis == 0 ? start + length * child.Pivot.X : -start - length * (1f - child.Pivot.Y);
        // Only what differs is written, so a child already in place is left untouched.
        if (child.AnchorMin != min) child.AnchorMin = min;
        if (child.AnchorMax != max) child.AnchorMax = max;
        if (child.SizeDelta != delta) child.SizeDelta = delta;
        if (child.AnchoredPosition != position) child.AnchoredPosition = position;
    }
}
