/*
 * Plays one chart at several frame rates with the same lateness and compares score, combo and
 * grades as one text. The scripted mouse taps and lets go by set amounts, so the offsets the game
 * notes can be checked against them too.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

/// <summary>A tap counts from the finger, whenever a frame comes to see it.</summary>
public class TapTimeTests
{
    /// <summary>Off the beat of every frame rate.</summary>
    private const string Notes =
        "3011:t 3307:tr 3603:d 3909:t 4207:d 4711:e 5003:h 5501:.2 6007:.-1~2 6503:t 6809:d 7411:e 7603:s 9011:d " +
        "9301:hr 9907:. 10009:d 10211:t 10403:d 10607:t 10811:tr 11003:d 11501:e 12007:> 13003:t 13309:d 13613:m " +
        "13907:s 15013:d 16001:t";

    /// <summary>
    /// The last rate is the reference for the others. A frame at 30 per second lasts 33 ms, so
    /// timing taken from frames would show.
    /// </summary>
    private static readonly double[] FrameRates = [30, 60, 144, 240];

    [Theory]
    [InlineData(0, 0)]
    [InlineData(23, 45)]
    [InlineData(95, 95)]
    [InlineData(-42, -65)]
    public void The_result_is_the_same_at_every_frame_rate(int tapsLate, int letsGoLate)
    {
        var results = Array.ConvertAll(FrameRates, rate => Play(rate, tapsLate, letsGoLate));
        Assert.All(results, result => Assert.Equal(results[^1], result));
    }

    private static string Play(double framesPerSecond, int tapsLate, int letsGoLate)
    {
        var host = new TestHost();
        GameTuning.Load();
        using var run = new SongRun(TestSongs.Chart(Notes, TestSongs.Clip()), host, framesPerSecond);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig.Host)
        {
            Late = TrackTick.FromMilliseconds(tapsLate), LetsGoLate = TrackTick.FromMilliseconds(letsGoLate),
            TellsTime = true,
        });

        var play = SongRun.Play;
        var offsets = new List<double>();
        // Offsets are hundredths of a millisecond. A tap 23 ms late is noted as 2300, and 2300 /
        // 100 - 23 leaves 0; other timed notes are measured against letsGoLate.
        for (var i = 0; i < play.NoteData!.noteCount; i++)
            if (play.NoteData.GetDerivedData(i).IsTimed && play.ScoreState.GetNoteState(i).tickOffset is { } ticks)
                offsets.Add(ticks / 100.0 - (play.NoteData.GetDerivedData(i).IsTimedHit ? tapsLate : letsGoLate));
        // Enough notes must have been timed for the average to mean something.
        Assert.True(offsets.Count > 15);
        Assert.InRange(offsets.Average(), -1, 1);
        var grades = string.Join(' ', play.ScoreState!.noteStates.Select(static state => state.timingAccuracy));
        return $"{play.TotalScore} points, combo {play.Combo}: {grades}";
    }
}
