using Zelk.Chart;

namespace Zelk.Benchmarks.Chart;

/// <summary>What the game reads of every song before the menus show it: 60 songs with six long charts each.</summary>
[MemoryDiagnoser]
public class SongSummaries
{
    private const int Charts = 60 * TrackData.DifficultyCount;

    private ClipInfo _clip = null!;
    private string _chart = null!;

    [GlobalSetup]
    public void MakeChart()
    {
        StaticState.ResetAll();
        LongChart.UseTuning();
        _clip = LongChart.CreateClip();
        _chart = ObjectJson.ToJson(LongChart.CreateChart(_clip));
    }

    [Benchmark]
    public int ReadAndSumUp()
    {
        var total = 0;
        for (var i = 0; i < Charts; i++)
        {
            var chart = new TrackData();
            ObjectJson.Overwrite(_chart, chart);
            LongChart.UseClip(chart, _clip);
            total += new TrackDataMetadata(chart).MaxCombo;
        }
        return total;
    }
}
