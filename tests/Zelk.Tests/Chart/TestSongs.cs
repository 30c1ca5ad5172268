namespace Zelk.Tests.Chart;

/// <summary>Songs, charts and clips made by code, with everything loaded that they refer to.</summary>
internal static class TestSongs
{
    private static int _lastGuid;

    /// <summary>A clip in 4/4 with so many beats a minute and so many seconds.</summary>
    public static ClipInfo Clip(double bpm = 120, double length = 60)
    {
        ClipInfo.ClipLengths = new FixedLength(length);
        return new ClipInfo
        {
            bpmMarkers = [new ClipInfo.BPMMarker(60 / bpm, 0)],
            timeSignatureMarkers = [new ClipInfo.TimeSignatureMarker(0, 4, 4)],
            clipAssetReference = new AudioClipAssetReference { m_guid = NewGuid() },
        };
    }

    /// <summary>A chart that plays some bars of a clip.</summary>
    public static TrackData Chart(
        string notes, ClipInfo clip, int startBar = 0, int endBar = 16,
        TrackData.DifficultyType difficulty = TrackData.DifficultyType.Hard)
    {
        var chart = new TrackData
        {
            Name = difficulty.ToString(),
            difficultyType = difficulty,
            difficultyRating = 5,
            clipInfoAssetReferences = [Refer<ClipInfoAssetReference>(clip)],
            clipData = [new TrackData.ClipData { startBar = startBar, endBar = endBar }],
        };
        chart.SetNotes(ChartNotes.Parse(notes));
        chart.LoadAllNeededData();
        return chart;
    }

    public static TrackInfo Song(string title, params TrackData[] charts) => new()
    {
        Name = title,
        title = title,
        trackId = 100 + title.Length,
        difficulties = [.. charts.Select(chart => Refer<TrackDataAssetReference>(chart))],
    };

    /// <summary>A reference to an asset that is loaded and stays so.</summary>
    public static T Refer<T>(EngineObject asset) where T : AssetReference, new()
    {
        var reference = ReferLate<T>(asset);
        ContentStore.Load<EngineObject>(reference.m_guid);
        Hold(reference);
        return reference;
    }

    /// <summary>Keeps the asset loaded for as long as the test runs. One that was loaded before is there at once.</summary>
    public static void Hold(AssetReference reference)
    {
        ContentStore.ReadsInBackground = false;
        IAssetHandle? held = null;
        (AssetLoadingSystem.Instance ?? new AssetLoadingSystem()).ChangeHandle(ref held, reference);
    }

    /// <summary>A reference to an asset that needs a frame to load, once somebody wants it.</summary>
    public static T ReferLate<T>(EngineObject asset) where T : AssetReference, new()
    {
        var reference = new T { m_guid = NewGuid() };
        ContentStore.ReadsInBackground = false;
        ContentStore.AddAsset("t_test", asset.Name, reference.m_guid, () => asset);
        return reference;
    }

    /// <summary>Runs a frame, after which all is loaded that somebody has asked for.</summary>
    public static void LoadLate(TestHost host)
    {
        host.Step();
        AssetLoadingSystem.Instance!.Update();
    }

    /// <summary>Players' own songs are read by a job, which frames alone do not wait for.</summary>
    public static void OpenPlayers(TrackListSystem system) => Assert.True(SpinWait.SpinUntil(() =>
    {
        system.UpdateInitialising();
        return CustomSongs.AreOpened;
    }, TimeSpan.FromMinutes(1)));

    /// <summary>The playable track of charts one after the other, each whole or by its segment.</summary>
    public static PlayableTrackData Build(
        SetupParameters parameters, params (TrackData chart, TrackDataSegment segment)[] segments)
    {
        var track = new PlayableTrackData();
        track.AssignNewData(
            new PlayableTrackDataSetup([.. segments.Select(s => s.segment)], parameters),
            new PlayableTrackDataHandle.LoadedData
            {
                spline = new SplineTrackData(),
                segments = [.. segments.Select(static s => new PlayableTrackDataHandle.LoadedData.Segment
                {
                    trackData = s.chart,
                    splinePath = s.chart.splinePath,
                })],
            });
        return track;
    }

    public static PlayableTrackData Build(params TrackData[] charts) =>
        Build(default, [.. charts.Select(chart => (chart, default(TrackDataSegment)))]);

    private static string NewGuid() => (++_lastGuid).ToString("x32");

    private sealed class FixedLength(double seconds) : IClipLengths
    {
        public double GetLength(AudioClipAssetReference clip) => seconds;
    }
}
