using Zelk.Playback;
using Zelk.UI;

namespace Zelk.Tests.Menus;

public class MenuMusicTests
{
    private const int Beat = 25_263;

    [Theory]
    // Whole inside a repetition; over the end of one; exactly from the start of one.
    [InlineData(0f, 1000, 5096, "0 1 1")]
    [InlineData(0f, 4 * Beat - 1000, 4 * Beat + 3096, "0 1 0;1 0 1")]
    [InlineData(0f, 0, 4096, "0 1 1")]
    [InlineData(0f, 4 * Beat, 4 * Beat + 4096, "1 1 1")]
    // With a fade of half a beat the last one is still heard.
    [InlineData(0.5f, 4 * Beat + 6316, 4 * Beat + 12632, "0 0.5 0;1 0.5 1")]
    public void Repetitions_follow_each_other_without_a_gap(float fade, int from, int to, string expected)
    {
        using var host = new TestHost();
        var music = new SceneObject("music").Add<SharedMenuMusic>();
        music.fadeRange = fade;
        var samples = new List<TrackPlaybackHandle.FrameSample>();
        music.FillFrames(new IntRange(from, to), samples);
        Assert.Equal(expected, string.Join(';', samples.Select(sample =>
            $"{(from - sample.sampleRange.min) / (4 * Beat)} {MathF.Round(sample.volume.min, 2)} {MathF.Round(sample.volume.max, 2)}")));
    }
}
