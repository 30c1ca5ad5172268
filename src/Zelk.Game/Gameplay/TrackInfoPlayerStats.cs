/*
 * Keeps one object per song key in memory, made when GetStatsForKey first asks for it, so all
 * callers with the same key share its IsFavourite.
 */
namespace Zelk.Gameplay;

/// <summary>What the player has done with one song.</summary>
public sealed class TrackInfoPlayerStats
{
    private static readonly Dictionary<string, TrackInfoPlayerStats> Known = [];

    /// <summary>
    /// A reset empties the dictionary, and the next request for a key makes a new object with
    /// IsFavourite false.
    /// </summary>
    static TrackInfoPlayerStats() => StaticState.OnReset(Known.Clear);

    public bool IsFavourite { get; set; }

    public static TrackInfoPlayerStats GetStatsForKey(string key) => Known.GetOrCreateForKey(key);

    public void AttemptDifficulty(TrackData.DifficultyType difficulty)
    {
    }

    public int GetTimesCompletedDifficulty(TrackData.DifficultyType difficulty) => 0;

    public int GetBestScoreForDifficulty(TrackDataMetadata? metadata) => 0;

    public int GetBestStreakForDifficulty(TrackDataMetadata? metadata) => 0;

    public static void UpdateStatsFromPlay(PlayState playState)
    {
    }

    public bool HasUnlockedZiriZu(TrackDataMetadataSet? metadata) => false;
}
