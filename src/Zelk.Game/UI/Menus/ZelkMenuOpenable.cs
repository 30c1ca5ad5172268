/*
 * Ties size and opacity of a menu to its InAmount, on top of what ZelkMenu does. SetShouldBeOpen
 * turns a wish into OpenMenu or CloseMenu, and UpdateAnimateInOut, which runs on updates and
 * within OpenMenu, applies the result.
 */
namespace Zelk.UI;

/// <summary>A menu that grows and fades in where it stands.</summary>
public abstract class ZelkMenuOpenable : ZelkMenu
{
    /// <summary>
    /// Null until the first wish, so that a first wish to close gets through as well.
    /// </summary>
    [NotStored] private bool? _wantedOpen;
    [NotStored] private LocalComponentGetter<CanvasGroup> _group;

    /// <summary>All menus fade while the player moves the wheel in the room of a headset.</summary>
    public static float GlobalMenuAlpha => XRSystem.Instance is { IsConnected: true } headset ? headset.GlobalMenuAlpha : 1f;

    protected override Vector2 MenuTransitionAnchorOffset => XRSystem.Connected ? new Vector2(0f, 0.2f)
        : GameStates.WorldMenu.IsActive() ? Vector2.Zero : new Vector2(0f, -0.5f);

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
        // Half open at a global alpha of 0.8 gives 0.4. The scale comes from that alone;
        // AlphaMultiplier changes only the opacity.
        var shown = InAmount * GlobalMenuAlpha;
        var (scale, alpha) = (ZuSelectionListDisplay.ScaleForAlpha(shown), shown * AlphaMultiplier);
        if (Transform.LocalScale.X != scale) Transform.LocalScale = new Vector3(scale);
        if (group.Alpha != alpha) group.Alpha = alpha;
    }
}
