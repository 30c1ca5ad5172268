/*
 * Measures the track of each chart of the main songs with Sight: how much of the way ahead is
 * hidden, and how high the chorus lies against the break. Offending charts are gathered in two
 * lists and asserted after the loops, so one run names them all.
 */
using Composer.Charting;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Songs;

/// <summary>The way that the tracks of the game's songs take.</summary>
public class RideTests
{
    [Fact]
    public void No_crest_hides_what_comes_and_choruses_fly_higher_than_breaks()
    {
        using var host = new TestHost();
        GameTuning.Load();
        var (hidden, low) = (new List<string>(), new List<string>());
        foreach (var song in ContentSongs.In("MainSongs"))
            foreach (var chart in ContentSongs.ChartsOf(song))
            {
                var clip = ContentSongs.LoadClip(chart);
                var end = chart.Notes[^1].tick.ToSeconds();
                var sight = new Sight(chart.SplineData!, GameplayVariables.Instance.GetTrackSpeedForDifficulty(chart.difficultyType), end);
                // Up to one hundredth may be hidden: 0.008 passes, 0.02 is listed.
                if (sight.HiddenBetween(0, end) is > 0.01 and var share) hidden.Add($"{chart.Name}: {share:P1}");
                // Charts without both parts are left out, and equal heights count as too low.
                if (HeightOf("Chorus") is { } chorus && HeightOf("Break") is { } quiet && chorus <= quiet)
                    low.Add($"{chart.Name}: {chorus:0.0} and {quiet:0.0}");

                float? HeightOf(string part)
                {
                    // A part begins at the height of the one before.
                    var at = clip.cuePoints.FindLastIndex(cue => cue.name == part);
                    // Takes the height where the next part begins, or at the end of the song after
                    // the last one. A chorus from 60 to 75 seconds is measured at 75.
                    return at < 0 ? null : sight.HeightAt(at + 1 < clip.cuePoints.Count ? clip.cuePoints[at + 1].time : end);
                }
            }
        Assert.Empty(hidden);
        Assert.Empty(low);
    }
}
