namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    /// <summary>Not right after a jump, when many notes change at once.</summary>
    public bool IsVisualFeedbackAllowed => Clock.Frame >= _disableVisualFeedbackUntilFrame;

    public void DisableVisualFeedbackForFrames(int frameCount) =>
        _disableVisualFeedbackUntilFrame = Math.Max(_disableVisualFeedbackUntilFrame, Clock.Frame + frameCount);

    /// <summary>Shows how well a note was hit.</summary>
    public void PlayTimingFeedback(int noteIndex, NoteTimingAccuracy accuracy)
    {
        if (!DebugOptions.EnableTimingFeedback || !IsVisualFeedbackAllowed || Hud is not { } hud) return;
        if (accuracy == NoteTimingAccuracy.Failed && ShouldDisplayAsInvalidated(noteIndex)) return;
        if (hud.IsActiveAndEnabled) hud.AddToAccuracyLog(accuracy);
    }
}
