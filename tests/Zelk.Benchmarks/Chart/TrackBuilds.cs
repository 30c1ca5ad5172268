using Zelk.Chart;
using Zelk.Rendering;

namespace Zelk.Benchmarks.Chart;

/// <summary>What has to fit into one frame when a play starts: the whole track, built in one go.</summary>
[MemoryDiagnoser]
public class TrackBuilds
{
    private PlayableTrackDataSetup _setup = null!;
    private PlayableTrackDataHandle.LoadedData _loaded = null!;

    [GlobalSetup]
    public void MakeChart()
    {
        StaticState.ResetAll();
        LongChart.UseTuning();
        _setup = new PlayableTrackDataSetup([default], default);
        _loaded = new PlayableTrackDataHandle.LoadedData
        {
            spline = new SplineTrackData(),
            segments = [new() { trackData = LongChart.CreateChart(LongChart.CreateClip()) }],
        };
    }

    [Benchmark]
    public PlayableTrackData Build()
    {
        var track = new PlayableTrackData();
        track.AssignNewData(_setup, _loaded);
        return track;
    }
}
