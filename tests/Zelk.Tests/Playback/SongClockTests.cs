namespace Zelk.Tests.Playback;

public sealed class SongClockTests
{
    private const double Block = 0.01;

    /// <summary>Frames in milliseconds: uneven ones, and those of screens whose rate nearly is that of the blocks.</summary>
    [Theory]
    [InlineData(4.0, 50.0)]
    [InlineData(16.67, 16.67)]
    [InlineData(10.003, 10.003)]
    [InlineData(6.9, 7.0)]
    public void The_clock_runs_evenly_for_ten_minutes(double shortest, double longest)
    {
        var random = new Random(1);
        var state = new DspState();
        var report = new TrackOutputMix.DspOutValues { Pitch = 1 };
        double now = 100, nextBlock = now, least = double.MaxValue, most = double.MinValue;
        for (var frame = 1; now < 700; frame++)
        {
            now += (shortest + random.NextDouble() * (longest - shortest)) / 1000;
            // The device wakes the thread up to 3 ms late.
            for (; nextBlock + random.NextDouble() * 0.003 < now; nextBlock += Block)
            {
                report.DspFrame += Block * TrackPlaybackSystem.OutputFrequency;
                report.ReachedAt = nextBlock + random.NextDouble() * 0.003 + Block;
            }
            var last = state.smoothDSP;
            DspState.UpdateDsp(ref state, frame, now, report);
            Assert.True(state.smoothDSP >= last, $"{state.smoothDSP} comes after {last}.");
            if (now < 102) continue;
            least = Math.Min(least, state.smoothDSP - now);
            most = Math.Max(most, state.smoothDSP - now);
        }
        Assert.InRange(most - least, 0.0, 0.002);
    }

    [Fact]
    public void A_clock_moves_once_a_frame_and_jumps_when_it_is_far_off()
    {
        var state = new DspState { isValid = true, currentDSP = 10, smoothDSP = 10, currentRealTime = 100 };
        var report = new TrackOutputMix.DspOutValues { Pitch = 1, ReachedAt = 100, DspFrame = new DspTime(480_000) };
        DspState.UpdateDsp(ref state, 1, 100.1, report);
        DspState.UpdateDsp(ref state, 1, 100.2, report);
        Assert.Equal(10.1, state.smoothDSP, 9);

        // A sixtieth of a second was played, and the clock is 20 ms behind: it makes up for a fortieth of that.
        report.DspFrame += 800;
        report.ReachedAt = 99.98 + 1 / 60.0;
        DspState.UpdateDsp(ref state, 2, 100.1, report);
        Assert.Equal(10.12 - 0.02 * 0.975, state.smoothDSP, 9);

        report.DspFrame += 800;
        report.ReachedAt = 99.9;
        DspState.UpdateDsp(ref state, 3, 100.1, report);
        Assert.Equal(10.2 + 1 / 30.0, state.smoothDSP, 9);
    }
}
