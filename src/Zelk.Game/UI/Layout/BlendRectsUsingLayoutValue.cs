namespace Zelk.UI;

/// <summary>Stands between two other rectangles: where, an animated value says.</summary>
public sealed class BlendRectsUsingLayoutValue : UIBehaviour
{
    public string valueName = "";

    /// <summary>Covered at 0 and at 1.</summary>
    public RectTransform? rectToUse0, rectToUse1;
    public DrivenTransformProperties drivenProperties;

    [NotStored] private bool _isPlacing;

    public void SetDirty()
    {
        // Its own changes come back as changes of its size.
        if (_isPlacing || !rectToUse0.IsAlive() || !rectToUse1.IsAlive() || Transform.Parent == null) return;
        _isPlacing = true;
        var place = TransformUtils.OrientedRect.Lerp(
            rectToUse0.GetWorldRect(), rectToUse1.GetWorldRect(), AnimatedLayoutValue.GetValueForTransform(Transform, valueName));
        RectTransform.SetWorldRect(place, drivenProperties, Vector2.Zero);
        _isPlacing = false;
    }

    protected override void OnEnable() => SetDirty();

    protected override void OnParentChanged() => SetDirty();

    protected override void OnRectChanged() => SetDirty();

    protected override void OnLateUpdate() => SetDirty();

    protected override void OnDisable() => LayoutRebuilder.MarkForRebuild(RectTransform);
}
