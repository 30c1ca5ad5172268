namespace Zelk.Services;

public sealed partial class TrackListLeaderboardSubmissionWrapper
{
    private const string NoProduct = "NA";

    private static readonly Dictionary<(TrackList, TrackData.DifficultyType), string> leaderboardKeys = [];

    static TrackListLeaderboardSubmissionWrapper() => StaticState.OnReset(leaderboardKeys.Clear);

    public static bool HasTable([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] TrackList? trackList) =>
        trackList.IsAlive() && trackList.skuId is { Length: > 0 } and not NoProduct;

    /// <summary>A pack with other songs or other charts has another table. None while its songs are not known.</summary>
    public static string? GetLeaderboardKey(TrackList? trackList, TrackData.DifficultyType difficulty)
    {
        if (!HasTable(trackList)) return null;
        if (leaderboardKeys.TryGetValue((trackList, difficulty), out var known)) return known;
        var (songs, versions) = GetAccumulatedCompatibilityVersion(trackList, difficulty);
        if (songs == 0) return null;
        var key = $"DI3_{trackList.skuId}_{difficulty}_{songs}_{versions}";
        leaderboardKeys.Add((trackList, difficulty), key);
        return key;
    }

    /// <returns>How many songs there are, and the sum of the versions of their charts; twice 0 while not all are known.</returns>
    public static (int, int) GetAccumulatedCompatibilityVersion(TrackList trackList, TrackData.DifficultyType difficulty)
    {
        var versions = 0;
        foreach (var song in trackList.Handles)
        {
            if (!song.IsMetadataReady(MetadataType.TrackData)) return (0, 0);
            versions += song.TrackDataMetadata?.GetMetadataForDifficulty(difficulty)?.CompatibilityVersion ?? 0;
        }
        return (trackList.Handles.Count, versions);
    }
}
