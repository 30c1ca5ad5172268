/*
 * Sets width and height from the parent's size, each by its own mode, when the object is enabled,
 * gets another parent, changes size or has a mode changed. SetDirty reads the parent's size and
 * Fit writes one axis. Its own writes can come back through OnRectChanged, and they end there
 * because SetSizeIfNeeded writes only a different size.
 */
namespace Zelk.UI;

/// <summary>Takes its size from its parent: as it is, or turned by a quarter.</summary>
public sealed class ParentFitter : UIBehaviour
{
    [Stored] private CalculateAxisMode m_widthMode = CalculateAxisMode.FromOrthogonalParent;
    [Stored] private CalculateAxisMode m_heightMode = CalculateAxisMode.FromOrthogonalParent;

    public enum CalculateAxisMode
    {
        None = 0,
        FromParent = 1,

        /// <summary>The width from the parent's height, the height from its width.</summary>
        FromOrthogonalParent = 2,
    }

    public CalculateAxisMode widthMode { get => m_widthMode; set => SetMode(ref m_widthMode, value); }

    public CalculateAxisMode heightMode { get => m_heightMode; set => SetMode(ref m_heightMode, value); }

    public void SetDirty()
    {
        if (!IsActiveAndEnabled) return;
        // A parent that is no rectangle counts as zero, so fitted axes shrink to 0.
        var size = (Transform.Parent as RectTransform)?.Rect.Size ?? Vector2.Zero;
        Fit(0, m_widthMode, size);
        Fit(1, m_heightMode, size);
    }

    protected override void OnStart()
    {
        if (Transform.Parent == null || SceneObject.Get<Canvas>() is { Mode: not CanvasMode.World } canvas && canvas.Root == canvas) Enabled = false;
    }

    protected override void OnEnable() => SetDirty();

    protected override void OnParentChanged() => SetDirty();

    protected override void OnRectChanged() => SetDirty();

    protected override void OnDisable() => LayoutRebuilder.MarkForRebuild(RectTransform);

    private void SetMode(ref CalculateAxisMode mode, CalculateAxisMode value)
    {
        if (Utils.UpdateStruct(ref mode, value)) SetDirty();
    }

    private void Fit(int axis, CalculateAxisMode mode, Vector2 parent)
    {
        // 1 - axis swaps the sides: in a parent of 300 by 200, FromOrthogonalParent gives a width
        // of 200 and a height of 300.
        if (mode != CalculateAxisMode.None) RectTransform.SetSizeIfNeeded(axis, parent[mode == CalculateAxisMode.FromParent ? axis : 1 - axis]);
    }
}
