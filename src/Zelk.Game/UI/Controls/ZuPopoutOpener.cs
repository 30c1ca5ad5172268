namespace Zelk.UI;

/// <summary>Opens a panel beside a control when the control is used.</summary>
public sealed class ZuPopoutOpener : Behaviour
{
    public SceneObject? popoutTemplate;
    public bool shouldDisableGroupInteractivity = true;

    /// <summary>From where the preview of a track is seen while the panel is open.</summary>
    public CameraOverrideValues previewCameraOverrideValues;
    public bool hideWithWhenNothingIsSelected = true;

    [NotStored] private LocalComponentGetter<ZuNavigable> _navigable;
    [NotStored] private ParentComponentGetter<ZuPopoutControlHandler> _handler;

    public void OpenPopout()
    {
        if (_handler.GetValue(this) is not { } handler || Transform is not RectTransform || !popoutTemplate.IsAlive()) return;
        var popout = handler.SetupPopout(popoutTemplate, Transform, shouldDisableGroupInteractivity, !hideWithWhenNothingIsSelected);
        if (popout != null) popout.cameraOverrideState = previewCameraOverrideValues.AsState();
    }

    protected override void OnEnable() => ShowAsSelected(false);

    protected override void OnUpdate() => ShowAsSelected(_handler.GetValue(this)?.IsFollowingTransform(Transform) == true);

    private void ShowAsSelected(bool isOpen)
    {
        if (_navigable.TryGetValue(this, out var navigable)) navigable.forceDisplayAsSelected = isOpen;
    }
}
