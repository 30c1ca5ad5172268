namespace Zelk.Tests.Chart;

/// <summary>The songs that come with the game, loaded from its content with all that they refer to.</summary>
internal static class ContentSongs
{
    public static IEnumerable<TrackInfo> In(string list) =>
        ContentStore.Load<TrackList>("t_songs", list)!.tracks.Select(static song => Load<TrackInfo>(song));

    public static IEnumerable<TrackData> ChartsOf(TrackInfo song) =>
        song.difficulties!.Select(static chart => Load<TrackData>(chart));

    /// <summary>The chart with its clip, ready to be played.</summary>
    public static ClipInfo LoadClip(TrackData chart)
    {
        var clip = Load<ClipInfo>(Assert.Single(chart.clipInfoAssetReferences));
        chart.LoadAllNeededData();
        Assert.True(chart.IsAllDataLoaded, $"{chart} has no sections");
        return clip;
    }

    public static string SoundFile(ClipInfo clip) =>
        Path.Combine(Paths.Content, clip.clipAssetReference!.Guid + ".ogg");

    private static T Load<T>(AssetReference reference) where T : EngineObject
    {
        var asset = ContentStore.Load<T>(reference.Guid);
        Assert.NotNull(asset);
        TestSongs.Hold(reference);
        return asset;
    }
}
