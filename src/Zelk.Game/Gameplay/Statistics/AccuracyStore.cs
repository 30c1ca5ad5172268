/*
 * Holds a counter for each timing accuracy and finds the right one for a note. NotesStatsStore
 * first asks GetAccuracyStoreForNote for the store of the note's kind, then GetValueForAccuracy
 * for the counter in it. Either step can give null, and then no accuracy is counted.
 */
namespace Zelk.Gameplay;

/// <summary>How often the player has hit notes of some kind how well.</summary>
public abstract class AccuracyStore : DataStore
{
    public IPlayerValue? Okay, Good, Great, Perfect, PerfectPlus;
    public IPlayerValue? EarlyOkay, EarlyGood, EarlyGreat, EarlyPerfect, EarlyPerfectPlus;
    public IPlayerValue? Failed;

    public static AccuracyStore? GetAccuracyStoreForNote(PlayableNoteData noteData, int noteIndex)
    {
        var derived = noteData.GetDerivedData(noteIndex);
        if (!derived.IsTimed) return null;
        // Releases are asked for before the note's kind, so the timed release of a drum note
        // counts under releases and not under beats.
        if (derived.IsTimedRelease) return ReleasesAccuracyStore.Instance;
        var note = noteData.GetNote(noteIndex);
        if (note.IsDrumHit) return BeatsAccuracyStore.Instance;
        return note.IsFreestyleSection || note.IsColoredNoteToHit ? TapAccuracyStore.Instance : null;
    }

    public IPlayerValue? GetValueForAccuracy(NoteTimingAccuracy accuracy) => accuracy switch
    {
        NoteTimingAccuracy.Okay => Okay,
        NoteTimingAccuracy.Good => Good,
        NoteTimingAccuracy.Great => Great,
        NoteTimingAccuracy.Perfect => Perfect,
        NoteTimingAccuracy.PerfectPlus => PerfectPlus,
        NoteTimingAccuracy.EarlyOkay => EarlyOkay,
        NoteTimingAccuracy.EarlyGood => EarlyGood,
        NoteTimingAccuracy.EarlyGreat => EarlyGreat,
        NoteTimingAccuracy.EarlyPerfect => EarlyPerfect,
        NoteTimingAccuracy.EarlyPerfectPlus => EarlyPerfectPlus,
        NoteTimingAccuracy.Failed => Failed,
        _ => null,
    };
}
