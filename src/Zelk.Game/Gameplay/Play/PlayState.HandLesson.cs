namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    /// <summary>Who plays with their hands in the air for the first time learns that before the song goes on.</summary>
    private bool WaitsForHands()
    {
        if (!XRSystem.Connected || IsPreview || playStateStatus != PlayStateStatus.Playing ||
            wheelState.wheelInputMethods.xrInputMethod is not { } hands ||
            TrackDataSetup?.TrackDataSegments is not [{ difficulty: var difficulty }, ..] ||
            !XRPlayerSettingsData.ShouldShowTutorialForDifficulty(difficulty)) return false;
        if (hands.CheckTutorial(this)) return true;
        // Who has put the sticks away has learnt nothing yet.
        if (hands.tutorialState is { state: XRTutorialState.State.Playing, timeWithNoHands: < 1f })
            XRPlayerSettingsData.Instance?.HasPlayedXRDifficulty.SetValue((int)difficulty);
        return false;
    }
}
