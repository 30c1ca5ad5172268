namespace Brenko.Engine;

/// <summary>
/// A transform with a size, laid out in its parent's rectangle: anchors are places in the parent by share, the size is
/// what they span plus <see cref="SizeDelta"/>, and the pivot stands <see cref="AnchoredPosition"/> from its place
/// between the anchors.
/// </summary>
public sealed class RectTransform : Transform
{
    [Stored] private Vector2 _anchorMin = new(0.5f);
    [Stored] private Vector2 _anchorMax = new(0.5f);
    [Stored] private Vector2 _pivot = new(0.5f);
    [Stored] private Vector2 _anchoredPosition;
    [Stored] private Vector2 _sizeDelta = new(100f);

    private Vector2 _size = new(100f);
    private Rect _toldChildren;

    /// <summary>Grows whenever any rectangle takes another place in its tree, which is the order in which canvases draw.</summary>
    internal static int TreeVersion { get; private set; }

    public Vector2 AnchorMin { get => _anchorMin; set => Change(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Change(ref _anchorMax, value); }
    public Vector2 Pivot { get => _pivot; set => Change(ref _pivot, value); }
    public Vector2 AnchoredPosition { get => _anchoredPosition; set => Change(ref _anchoredPosition, value); }
    public Vector2 SizeDelta { get => _sizeDelta; set => Change(ref _sizeDelta, value); }

    public Vector3 AnchoredPosition3D
    {
        get => new(_anchoredPosition, _localPosition.Z);
        set
        {
            _localPosition.Z = value.Z;
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            _sizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - OffsetMax;
            _sizeDelta += change;
            AnchoredPosition += change * _pivot;
        }
    }

    /// <summary>In its own space: the pivot lies at the origin.</summary>
    public Rect Rect => new(-_pivot * _size, _size);

    public override Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            var change = value - _localPosition;
            AnchoredPosition3D = new Vector3(_anchoredPosition, _localPosition.Z) + change;
        }
    }

    /// <summary>Fills the parent's rectangle, less a margin on every side.</summary>
    public RectTransform Stretch(float margin = 0f)
    {
        (_anchorMin, _anchorMax, _pivot) = (Vector2.Zero, Vector2.One, new Vector2(0.5f));
        (_anchoredPosition, _sizeDelta) = (Vector2.Zero, new Vector2(-2f * margin));
        Refresh();
        return this;
    }

    /// <summary>Sets the size on one axis (0 or 1) and leaves the anchors where they are.</summary>
    public void SetSize(int axis, float size)
    {
        var delta = _sizeDelta;
        delta[axis] = size - ParentSize[axis] * (_anchorMax[axis] - _anchorMin[axis]);
        SizeDelta = delta;
    }

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> four)
    {
        var (rect, matrix) = (Rect, LocalToWorld);
        four[0] = matrix.MultiplyPoint(new Vector3(rect.xMin, rect.yMin, 0f));
        four[1] = matrix.MultiplyPoint(new Vector3(rect.xMin, rect.yMax, 0f));
        four[2] = matrix.MultiplyPoint(new Vector3(rect.xMax, rect.yMax, 0f));
        four[3] = matrix.MultiplyPoint(new Vector3(rect.xMax, rect.yMin, 0f));
    }

    private Vector2 ParentSize => Parent is RectTransform parent ? parent._size : Vector2.Zero;

    private protected override void OnTreeChanged() => TreeVersion++;

    private protected override void OnParentRectChanged() => Refresh();

    internal override void OnFieldsCopied() => Refresh();

    private void Change(ref Vector2 field, Vector2 value)
    {
        field = value;
        Refresh();
    }

    private void Refresh()
    {
        var parentSize = ParentSize;
        var parentCorner = Parent is RectTransform parent ? -parent._pivot * parentSize : Vector2.Zero;
        var anchor = _anchorMin + (_anchorMax - _anchorMin) * _pivot;
        var place = parentCorner + parentSize * anchor + _anchoredPosition;
        _localPosition = new Vector3(place, _localPosition.Z);
        MarkMoved();

        var size = (_anchorMax - _anchorMin) * parentSize + _sizeDelta;
        var resized = size != _size;
        _size = size;
        if (Rect != _toldChildren)
        {
            _toldChildren = Rect;
            TellChildrenOfRect();
        }
        if (resized) SceneObject.CallComponents(static c => c.OnRectChanged());
    }
}
