namespace Zelk.XR;

/// <summary>Shows the spectator's field of view among the options only while there is a spectator camera.</summary>
public sealed class XRSettingsMenuHandler : Behaviour
{
    public SceneObject? spectatorFOV;

    protected override void OnEnable() => ShowOption();

    protected override void OnUpdate() => ShowOption();

    private void ShowOption() => spectatorFOV.Alive()?.SetActive(XRPlayerSettingsData.Instance?.ShowSpectatorCamera.GetBoolValue() ?? false);
}
