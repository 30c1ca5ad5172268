/*
 * Unlocks after a survived song whose only miss, a single note or one section, reaches the last
 * note. MissedOnlyTheEnd walks the notes in order and GetEndOfSection tells it how far a miss
 * extends.
 */
namespace Zelk.Services;

/// <summary>For a song of which only the very end was missed.</summary>
[StoredType("AttentionDeficit_Achievement")]
public sealed class AttentionDeficit_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play is { NoteData: { } notes, ScoreState: { } score } && args.Play.IsSurvivedSong() && MissedOnlyTheEnd(notes, score))
            achievement.SetUnlock(true);
    };

    /// <summary>What is missed with the start of a section counts as one.</summary>
    private static bool MissedOnlyTheEnd(PlayableNoteData notes, ScoreState score)
    {
        var (lastMissed, missEnd) = (-1, -1);
        for (var i = 0; i < score.noteStates.Length; i++)
        {
            if (score.noteStates[i].IsCleared) continue;
            // If 97 is missed and its section ends at 99, a miss at 99 is accepted but one at 98
            // is not.
            if (lastMissed >= 0 && i != missEnd) return false;
            lastMissed = i;
            missEnd = GetEndOfSection(notes, i) ?? missEnd;
        }
        // A song without any miss leaves lastMissed at -1 and does not count.
        return lastMissed >= 0 && Math.Max(lastMissed, missEnd) == notes.noteCount - 1;
    }

    /// <summary>
    /// Null for a note that stands alone or has no later continuation.
    /// </summary>
    private static int? GetEndOfSection(PlayableNoteData notes, int noteIndex)
    {
        var note = notes.GetNote(noteIndex);
        if (note.IsDrumHit) return notes.GetDrumForNoteIndex(noteIndex) is { IsHold: true } beat ? beat.LastNoteIndex : null;
        if (!note.IsSectionStarter) return null;
        for (var i = noteIndex + 1; i < notes.noteCount; i++)
            if (notes.GetNote(i).IsSectionContinuation) return i;
        return null;
    }
}
