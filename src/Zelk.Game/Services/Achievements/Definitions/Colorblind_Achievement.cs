/*
 * Unlocks after surviving the configured song, provided that neither listed note type has its
 * default colour.
 */
namespace Zelk.Services;

/// <summary>For a certain song with other colours for both kinds of note.</summary>
[StoredType("Colorblind_Achievement")]
public sealed class Colorblind_Achievement : Achievement
{
    public TrackInfoIdReference? colorblindTrackInfo;

    private readonly List<NoteColorType> _notesToCheck = [NoteColorType.NoteA, NoteColorType.NoteB];

    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += (achievement, args) =>
    {
        if (!args.Play.IsSurvivedSong() || args.Play.TrackInfoRef != colorblindTrackInfo) return;
        // A single default colour rules it out, so the unlock is reached only when both were
        // changed.
        foreach (var type in _notesToCheck)
            if (args.Play.HasDefaultColor(type)) return;
        achievement.SetUnlock(true);
    };
}
