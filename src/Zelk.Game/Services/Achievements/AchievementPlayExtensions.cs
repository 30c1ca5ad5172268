namespace Zelk.Services;

/// <summary>What many achievements ask of a play.</summary>
internal static class AchievementPlayExtensions
{
    public static bool IsSong(this PlayState play) => play.TrackData?.TrackType == TrackType.Song;

    /// <summary>A song that was played for points.</summary>
    public static bool IsRealSong(this PlayState play) => play.IsSong() && !play.IsInPracticeMode;

    /// <summary>The same with health left.</summary>
    public static bool IsSurvivedSong(this PlayState play) => play.IsRealSong() && play.Health >= 1;
}
