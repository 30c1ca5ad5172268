namespace Zelk.UI;

/// <summary>A menu that grows and fades in where it stands.</summary>
public abstract class ZelkMenuOpenable : ZelkMenu
{
    [NotStored] private bool? _wantedOpen;
    [NotStored] private LocalComponentGetter<CanvasGroup> _group;

    protected override Vector2 MenuTransitionAnchorOffset => GameStates.WorldMenu.IsActive() ? Vector2.Zero : new Vector2(0f, -0.5f);

    protected virtual float AlphaMultiplier => 1f;

    public void SetShouldBeOpen(bool shouldBeOpen, bool instantly)
    {
        if (_wantedOpen == shouldBeOpen) return;
        _wantedOpen = shouldBeOpen;
        if (shouldBeOpen) OpenMenu(instantly);
        else CloseMenu(instantly);
    }

    protected override void UpdateAnimateInOut()
    {
        base.UpdateAnimateInOut();
        if (!_group.TryGetValue(this, out var group)) return;
        var (scale, alpha) = (ZuSelectionListDisplay.ScaleForAlpha(InAmount), InAmount * AlphaMultiplier);
        if (Transform.LocalScale.X != scale) Transform.LocalScale = new Vector3(scale);
        if (group.Alpha != alpha) group.Alpha = alpha;
    }
}
