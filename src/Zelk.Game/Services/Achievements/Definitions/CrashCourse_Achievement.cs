/*
 * Unlocks when a custom song with enough notes is survived. Missing track info or note data fails
 * its pattern, so nothing is unlocked then.
 */
namespace Zelk.Services;

/// <summary>For a song that a player has made.</summary>
[StoredType("CrashCourse_Achievement")]
public sealed class CrashCourse_Achievement : Achievement
{
    /// <summary>
    /// Inclusive: 199 notes are too few, 200 are enough.
    /// </summary>
    private const int FewestNotes = 200;

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong() && args.Play.TrackInfoRef is { IsCustomFile: true } && args.Play.NoteData is { noteCount: >= FewestNotes })
            achievement.SetUnlock(true);
    };
}
