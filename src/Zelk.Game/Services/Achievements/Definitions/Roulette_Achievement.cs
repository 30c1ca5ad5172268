/*
 * Unlocks when a survived song was launched from the game's up-next suggestion; a play without
 * setup data doesn't count.
 */
namespace Zelk.Services;

/// <summary>For a song that the game had suggested.</summary>
[StoredType("Roulette_Achievement")]
public sealed class Roulette_Achievement : Achievement
{
    public override void RegisterCallbacks(AchievementSystem system) => system.OnSongComplete += static (achievement, args) =>
    {
        if (args.Play.IsSurvivedSong() && args.Play.TrackDataSetup is { LaunchedFromUpNext: true }) achievement.SetUnlock(true);
    };
}
