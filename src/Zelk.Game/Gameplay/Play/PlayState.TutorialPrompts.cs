namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    private const float ExplainsMatchesFor = 2f;
    private static readonly TrackTick QuickTaps = TrackTick.OneSecond / 2;

    private (float untilTime, int note)? showMatchDontTapTutorial;
    private int previousTappedMatchInTutorial = -1;
    private IntRange possibleTutorialNotesRange;
    private NoteType _tutorialNotesSeen;

    private bool IsExplainingMatches => showMatchDontTapTutorial is { } hint && wheelState.time < hint.untilTime;

    /// <summary>
    /// The first note of each kind that the difficulty brings new gets a prompt as soon as it is seen, and keeps it
    /// while the song waits for it.
    /// </summary>
    public void UpdateTutorialNoteVisuals()
    {
        if (!IsTeaching || Container.Alive() is not { } container || NoteData is not { } noteData) return;
        var visible = noteData.GetNoteRangeForTickRangeInclusive(TutorialNoteVisual.GetVisibleTrackTickRange(this));
        if (visible != possibleTutorialNotesRange)
        {
            possibleTutorialNotesRange = visible;
            _tutorialNotesSeen = ~GetNoteTypesToTeach();
            foreach (var i in visible)
            {
                var type = noteData.GetNote(i).NoteType;
                if ((type & _tutorialNotesSeen) == 0 && container.ShowTutorialPrompt(i)) _tutorialNotesSeen |= type;
            }
        }
        container.UpdateTutorialPrompts();
    }

    private NoteType GetNoteTypesToTeach() => TrackData is { HasTutorialTrackData: true } track
        ? track.Difficulty switch
        {
            Chart.TrackData.DifficultyType.Easy => NoteType.Match | NoteType.SpinStart | NoteType.Tap,
            Chart.TrackData.DifficultyType.Normal => NoteType.HoldStart | NoteType.ScratchStart,
            Chart.TrackData.DifficultyType.Hard =>
                NoteType.DrumStart | NoteType.HoldStart | NoteType.SectionContinuationOrEnd,
            Chart.TrackData.DifficultyType.Zu => NoteType.IsDrum,
            _ => NoteType.None,
        }
        : NoteType.None;

    /// <summary>Tells who taps at match notes that turning is enough.</summary>
    private void ExplainMatches(PlayableNoteData noteData, TrackTick now)
    {
        var match = TrackData!.HasTutorialTrackData ? FindMatchAt(noteData, now) : -1;
        if (match >= 0 && showMatchDontTapTutorial?.note != match && HasTappedForNothing(noteData, match))
            showMatchDontTapTutorial = (wheelState.time + ExplainsMatchesFor, match);
        if (!IsExplainingMatches || showMatchDontTapTutorial is not { } hint) return;
        ShowPrompt(hint.note, now);
        Container.Alive()?.ShowMatchDontTap(hint.note);
    }

    /// <summary>The last match note around now, when only such notes are.</summary>
    private static int FindMatchAt(PlayableNoteData noteData, TrackTick now)
    {
        var window = GameplayVariables.Instance.matchNoteAccuracyRange;
        var match = -1;
        foreach (var i in noteData.GetNoteRangeForTickRangeInclusive(new TrackTickRange(now - window, now + window)))
        {
            var note = noteData.GetNote(i);
            if ((note.tick - now).Abs() > window) continue;
            if (!note.IsNormalNote) return -1;
            match = i;
        }
        return match;
    }

    /// <summary>
    /// A finger that turns the wheel taps it too: that alone means nothing, but twice in a row without need of a turn
    /// does.
    /// </summary>
    private bool HasTappedForNothing(PlayableNoteData noteData, int match)
    {
        var hasTapped = false;
        foreach (var method in wheelState.wheelInputMethods)
        {
            if (method.CurrentState.tappedWheel is not { } tap) continue;
            hasTapped = true;
            // Nobody has to press anything to turn by motion, unless they have asked for it.
            if (tap.isSameInputForWheelMove && !(method is MotionInput && Settings.GamepadMotionAlwaysMoves)) continue;
            previousTappedMatchInTutorial = match;
            return true;
        }
        if (!hasTapped) return false;

        var previous = previousTappedMatchInTutorial;
        previousTappedMatchInTutorial = match;
        if (previous < 0) return false;
        var turn = Wheel.WrapToColorCycle(
            Wheel.GetDesiredWheelAngleForNote(this, match) - Wheel.GetDesiredWheelAngleForNote(this, previous));
        return MathF.Abs(turn) < Wheel.ColorAngle / 2f &&
            noteData.GetNote(match).tick - noteData.GetNote(previous).tick < QuickTaps;
    }
}
