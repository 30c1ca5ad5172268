/*
 * Unlocks after a survived song if at least one of the listed note types has a changed colour in
 * the play's profile.
 */
namespace Zelk.Services;

/// <summary>For a song with a colour of the player's own.</summary>
[StoredType("Chromatose_Achievement")]
public sealed class Chromatose_Achievement : Achievement
{
    private readonly List<NoteColorType> _notesToCheck =
    [
        NoteColorType.NoteA, NoteColorType.NoteB, NoteColorType.Beat, NoteColorType.SpinLeft, NoteColorType.SpinRight, NoteColorType.Scratch,
    ];

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        if (!args.Play.IsSurvivedSong()) return;
        foreach (var type in _notesToCheck)
        {
            // One changed colour is enough, so the search goes on only past default ones and stops
            // at the first other.
            if (args.Play.HasDefaultColor(type)) continue;
            achievement.SetUnlock(true);
            return;
        }
    };
}
