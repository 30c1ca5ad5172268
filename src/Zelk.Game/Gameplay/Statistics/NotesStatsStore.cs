/*
 * Counts a finished note by its kind and, if its hit earned points, by its timing. FinishedNote
 * reads the points from the play's score state, and AccuracyStore and GetValueForKind choose the
 * counters.
 */
namespace Zelk.Gameplay;

/// <summary>How many notes of each kind the player has got points for.</summary>
public sealed class NotesStatsStore : DataStore<NotesStatsStore>
{
    public IPlayerValue? SpinsPositive, SpinsNegative, Scratches, Matches, Beats, BeatHolds, BeatReleases;
    public IPlayerValue? Taps, Holds, HoldReleases;

    public override string KeyPrefix => "Stat.Notes.";

    public void FinishedNote(PlayState? playState, int noteIndex)
    {
        if (playState is not { ShouldCountToStats: true, NoteData: { } noteData, ScoreState: { } score }) return;
        var derived = noteData.GetDerivedData(noteIndex);
        if (!derived.IsScorable) return;
        var held = score.GetBaseScoreResultForNoteSustain(noteIndex, playState.CurrentTrackTick);
        var hit = score.GetBaseScoreResultForNoteHit(noteIndex);
        // Notes without points from hit or hold count nowhere.
        if (held + hit == 0) return;

        // A note with points from its hold alone has no hit to judge, so it adds to its kind only.
        if (hit > 0)
            AccuracyStore.GetAccuracyStoreForNote(noteData, noteIndex)?
                .GetValueForAccuracy(score.GetNoteState(noteIndex).timingAccuracy).AddValue(1);
        var note = noteData.GetNote(noteIndex);
        // A held drum hit counts twice: here in BeatHolds and below in Beats.
        if (note.IsDrumHit && held > 0) BeatHolds.AddValue(1);
        GetValueForKind(note, derived.IsTimedRelease).AddValue(1);
    }

    /// <summary>
    /// The first match wins, so the order matters where a note fits several patterns.
    /// </summary>
    private IPlayerValue? GetValueForKind(in Note note, bool isTimedRelease) => note switch
    {
        { SpinDirection: 1 } => SpinsPositive,
        { SpinDirection: -1 } => SpinsNegative,
        { IsScratchSection: true } => Scratches,
        { IsNormalNote: true } => Matches,
        { IsDrumHit: true } => Beats,
        { IsDrumHitExtension: true } => isTimedRelease ? BeatReleases : null,
        { IsColoredNoteToHit: true } => Taps,
        { IsFreestyleSection: true } => Holds,
        { IsSectionContinuation: true } when isTimedRelease => HoldReleases,
        _ => null,
    };
}
