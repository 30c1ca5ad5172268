/*
 * Opens the shared popout panel beside this option and fills it with the option's list. OpenPopout
 * gets the panel from the parent handler, hands it the template and list, lays it out, scrolls to
 * the chosen item and selects it. While the panel is open the option is drawn as selected, and the
 * close callback ends that.
 */
namespace Zelk.UI;

/// <summary>Opens a list beside its option, at the item that is chosen.</summary>
public sealed class ZuDropdownPopoutOpener : Behaviour
{
    public SceneObject? popoutTemplate;
    public ZuSelectionListItemDisplay? itemDisplayTemplate;

    /// <summary>From where the preview of a track is seen while the list is open.</summary>
    public CameraOverrideValues cameraOverride;
    public ZuSelectionListOverride? listOverride;

    /// <summary>A key of the translations.</summary>
    public string? titleTranslation;
    public float xOffset;

    [NotStored] private ParentComponentGetter<ZuPopoutControlHandler> _parentControlHandler;

    public void OpenPopout()
    {
        // Without a parent handler, a RectTransform or a live template, nothing opens.
        if (_parentControlHandler.GetValue(this) is not { } handler || Transform is not RectTransform || !popoutTemplate.IsAlive()) return;
        // All options share one panel: what another one has opened closes first.
        if (!handler.IsFollowingTransform(Transform)) handler.DisableActivePopoutInternal(revertSelection: false);
        var popout = handler.SetupPopout(popoutTemplate, Transform, shouldDisableGroupInteractivity: true, onClose: () => ShowAsSelected(false));
        // The option is marked as selected only once there is a panel with a list display.
        if (popout?.sceneObject.Get<ZuDropdownPopout>() is not { listDisplay: { } display } dropdown) return;
        ShowAsSelected(true);
        display.templates = itemDisplayTemplate.IsAlive() ? [itemDisplayTemplate] : [];
        display.ListOverride = listOverride;
        popout.cameraOverrideState = cameraOverride.AsState();

        var list = listOverride.Alive()?.ActiveList;
        Layout(popout, display, list);
        handler.UpdatePopoutToMatchTransform();
        // The list is laid out before centring so that the content has its size, and again
        // afterwards for the new scroll position, before the chosen item's view is looked up.
        // Without a list the index is -1.
        Center(display, list?.targetPosition.index ?? -1);
        Layout(popout, display, list);
        if (list?.TargetItem is { } chosen)
            display.GetActiveItemDisplay(new ItemWithContext(chosen))?.SceneObject.FindInDescendants<ZuNavigable>()?.BecomeSelectedImmediate();
        dropdown.title.SetTranslationKey(titleTranslation);
        dropdown.SetXOffset(xOffset);
    }

    private static void Layout(ZuPopoutControlHandler.PopoutInstance popout, ZuSelectionListDisplay display, SelectionList? list)
    {
        display.UpdateList(list);
        LayoutRebuilder.ForceRebuildNow(display.container!);
        popout.hasRebuiltLayout = false;
    }

    /// <summary>
    /// Rows hang down from 0, all of the default height. With index 2 and height 40 the rect starts
    /// at -120 and reaches up to -80, which is the third row.
    /// </summary>
    private static void Center(ZuSelectionListDisplay display, int index)
    {
        if (display.SceneObject.FindInAncestors<CustomScrollRect>() is not { content: { } content } view) return;
        var height = display.defaultHeight;
        content.AnchoredPosition = view.CalculateTargetPositionForCenteringRect(new Rect(0f, -(index + 1) * height, 0f, height));
        // Scrolling still under way would carry the list off the row again.
        view.StopMovement();
    }

    private void ShowAsSelected(bool isOpen)
    {
        if (SceneObject.Get<ZuNavigable>() is { } navigable) navigable.forceDisplayAsSelected = isOpen;
    }
}
