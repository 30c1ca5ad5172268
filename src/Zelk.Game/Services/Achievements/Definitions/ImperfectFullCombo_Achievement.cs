/*
 * Unlocks when a survived full combo holds exactly one timed note whose accuracy wasn't perfect.
 */
namespace Zelk.Services;

/// <summary>For a full combo with a single hit that was less than great.</summary>
[StoredType("ImperfectFullCombo_Achievement")]
public sealed class ImperfectFullCombo_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        // The count comes last because it walks through all notes; the cheaper checks spare that
        // for most plays without a full combo.
        if (args.Play.IsSurvivedSong() && args.Play.FullComboState > FullComboState.None && CountImperfect(args.Play) == 1) achievement.SetUnlock(true);
    };

    private static int CountImperfect(PlayState play)
    {
        var count = 0;
        // Without note data the loop doesn't run, and a count of 0 unlocks nothing.
        for (var i = 0; i < (play.NoteData?.noteCount ?? 0); i++)
            if (play.NoteData!.IsTimedNote(i) && !play.ScoreState.GetNoteState(i).timingAccuracy.IsPerfect()) count++;
        return count;
    }
}
