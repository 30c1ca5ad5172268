namespace Zelk.Rendering;

/// <summary>Which notes have a prompt, and when.</summary>
public sealed partial class TutorialNoteVisual
{
    private static readonly TrackTick StaysFor = TrackTick.FromMilliseconds(400);
    private static readonly TrackTick EndsBeforeRelease = TrackTick.FromMilliseconds(300);

    /// <summary>Somebody plays, the note is one to learn, and it can be seen.</summary>
    public static bool IsNoteValidForTutorialVisual(PlayState? playState, int noteIndex)
    {
        if (playState is not { IsPreview: false, NoteData: { } notes } ||
            notes.GetDerivedData(noteIndex).tutorialNoteType == default) return false;
        var (wanted, visible) = (DisplayInRange(notes, noteIndex), GetVisibleTrackTickRange(playState));
        return wanted.min < visible.max && visible.min < wanted.max;
    }

    public static TrackTickRange GetVisibleTrackTickRange(PlayState playState) =>
        new(playState.CurrentTrackTick - StaysFor, playState.CurrentTrackTick + playState.LeadInTicks);

    /// <summary>What is held is explained until its end, or until shortly before an end that must be hit.</summary>
    public static TrackTickRange DisplayInRange(PlayableNoteData noteData, int noteIndex)
    {
        var note = noteData.GetNote(noteIndex);
        if (note.IsSpinner || noteData.GetDerivedData(noteIndex).MaxSustainPoints <= 0 ||
            noteData.SustainedNotes.GetSectionForExactNote(noteIndex) is not { } hold)
            return new TrackTickRange(note.tick, note.tick + 1);
        var range = hold.TickRange;
        if (!noteData.GetDerivedData(hold.LastNoteIndex).IsTimedRelease) return range;
        var middle = TrackTick.LerpWithFloat(range.min, range.max, 0.5f);
        return new TrackTickRange(range.min, (range.max - EndsBeforeRelease).Max(middle + 1));
    }
}
