namespace Zelk.Services;

/// <summary>What many achievements ask of a play.</summary>
internal static class AchievementPlayExtensions
{
    public static bool IsSong(this PlayState play) => play.TrackData?.TrackType == TrackType.Song && !play.IsEndless;

    /// <summary>A song that was played for points.</summary>
    public static bool IsRealSong(this PlayState play) => play.IsSong() && !play.IsInPracticeMode;

    /// <summary>The same with health left.</summary>
    public static bool IsSurvivedSong(this PlayState play) => play.IsRealSong() && play.Health >= 1;

    /// <summary>Nothing was changed about the colour of such notes in the play.</summary>
    public static bool HasDefaultColor(this PlayState play, NoteColorType type) =>
        ColorValueWrapper.GetColorValueWrapper(type, play.Settings.ColorProfile).IsDefault(0.01f);

    public static bool IsSameSong(this TrackInfoAssetReference? a, TrackInfoAssetReference? b) =>
        a != null && b != null && a.GetReferenceKey() == b.GetReferenceKey();

    public static bool HasCompletedAll(TrackData.DifficultyType difficulty) =>
        TrackListSystem.PrimaryTrackList?.GetCompletedAllTracksAtDifficulty(difficulty) == true;
}
