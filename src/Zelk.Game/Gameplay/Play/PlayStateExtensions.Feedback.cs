/*
 * Makes the controller a player last used for a kind of note vibrate. TriggerVibration folds the
 * note type into a coarser group, has GetLastUsedControllerForNoteType find the device, and scales
 * the strength by the player's setting. OnFailure goes the same way, then tells the wheel, which
 * reacts even when nothing can vibrate.
 */
namespace Zelk.Gameplay;

public static partial class PlayStateExtensions
{
    /// <summary>Lets the controller tremble that was last used for such notes.</summary>
    /// <param name="stereoOffset">From -1, the right side only, to 1, the left one only.</param>
    /// <param name="duration">In seconds, while it fades; 0 for a tick of 50 ms.</param>
    public static void TriggerVibration(
        this PlayState playState, NoteType noteType, float amount, float stereoOffset = 0f, float duration = 0f,
        float frequency = 60f)
    {
        const float HeadsetStrength = 0.1f;
        // A percentage: below 1 there is no vibration, above 100 counts as 100.
        var strength = playState.Settings.HapticFeedbackEnable;
        if (strength < 1 || (playState.IsPreview && !playState.AllowUserControl)) return;
        if (playState.GetLastUsedControllerForNoteType(FoldNoteType(noteType)) is not { } controller) return;
        // The caller's amount and side are dropped here, but the setting still applies: at 50 both
        // sides get 0.1 * 0.5 = 0.05.
        if (controller is IXRGameController) (amount, stereoOffset) = (HeadsetStrength, 0f);
        amount *= Math.Min(strength, 100) / 100f;
        // Only the far side is weakened: an offset of 0.5 leaves the left at min(1.5, 1) = 1 and
        // the right at 0.5 of the amount.
        controller.TriggerVibration(
            amount * Math.Min(1f + stereoOffset, 1f), amount * Math.Min(1f - stereoOffset, 1f), duration, frequency);
    }

    public static void OnFailure(this PlayState playState, NoteType noteType)
    {
        playState.TriggerVibration(noteType, 0.75f, 0f, 0.2f, 240f);
        Wheel.OnFailure(playState);
    }

    /// <summary>The controller with which the player last played such notes, or else anything.</summary>
    public static IGameController? GetLastUsedControllerForNoteType(this PlayState playState, NoteType noteType)
    {
        const NoteType AnyType = (NoteType)(-1);
        // Null here keeps TriggerVibration silent, even if a controller was used earlier in the
        // play.
        if (!playState.IsLocalMultiplayer && ZuInputModule.ActiveNavModeIsTouch) return null;
        IGameController? forType = null, forAny = null;
        float latestForType = 0f, latestForAny = 0f;
        foreach (var controller in playState.controllers)
        {
            var uses = playState.TryGetControllerState(controller);
            if (Utils.UpdateMaxValue(ref latestForType, uses.GetLatestTimeForType(noteType))) forType = controller;
            if (Utils.UpdateMaxValue(ref latestForAny, uses.GetLatestTimeForType(AnyType))) forAny = controller;
        }
        // In local multiplayer the last input overall could be another player's, so the player's
        // own first controller stands in.
        return forType ?? forAny ?? (playState.IsLocalMultiplayer ? playState.controllers.GetFirstElementOrDefault() : InputMapping.LastControllerInput);
    }

    /// <summary>
    /// The order decides for mixed flags: one drum bit makes it a drum, whatever else is set.
    /// </summary>
    private static NoteType FoldNoteType(NoteType noteType)
    {
        if ((noteType & NoteType.IsDrum) != 0) return NoteType.DrumStart;
        if ((noteType & NoteType.SpinStart) != 0) return noteType & NoteType.SpinLeftStart;
        return (noteType & (NoteType.HoldStart | NoteType.Tap)) != 0 ? NoteType.Tap : NoteType.Match;
    }
}
