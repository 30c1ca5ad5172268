namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    /// <summary>A preview stands still in the room of a player with a headset: beside the menu, or where it will be played.</summary>
    private void StandInRoom(ConstantSplineSimulator path)
    {
        path.timeOffset = -currentTrackTime;
        (path.OverrideTransform, path.OverrideTrackScale) = (null, 1f);
        if (XRSystem.Settings.Alive() is not { } settings) return;
        if (NamedTransformLookup.GetTransform(XRPlayerSettingsData.PreviewPlace).Alive() is not { } place) return;
        if (PreviewState == PreviewState.Preview)
        {
            place.SetLocalPose(settings.playerOffsetFromWheelPreview, settings.PreviewWheelRotation);
            path.OverrideTrackScale = settings.PreviewWheelScaleLength;
        }
        else XRPlayerSettingsData.Instance?.UpdateWheelPosition();
        path.OverrideTransform = new OrientedPoint(place);
    }
}
