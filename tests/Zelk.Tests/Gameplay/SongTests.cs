/*
 * Plays the charts of the game's own song lists with scripted players and checks the outcome.
 * ForEachChart picks charts by a first index and a step, builds a fresh TestHost for each and
 * hands both to the test, which drives them through a SongRun. Good players must reach a full
 * combo, an idle one must fail, and late taps must get one certain grade. Failed checks on the
 * play carry SongRun.Describe, which lists the notes that went wrong.
 */
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

/// <summary>Every chart of the game, from the first note to the last.</summary>
public class SongTests
{
    /// <summary>Something of everything, and everything next to something else.</summary>
    private const string AllKinds =
        "3000:t 3500:tr 4000:m 4250:mr2 4500:m-1 5000:d 5500:d 6500:e 7000:h 7500:.2 8000:.-1~2 8500:> 9500:t " +
        "10000:< 11000:> 12000:mr " +
        "12500:s 14000:t 14500:hr 15500:. 15000:d 16000:t 16000:d 16300:tr 16600:t 16900:tr 17500:d " +
        "19000:e 18000:t 18500:mr 20000:s 21500:>";

    /// <summary>
    /// Set, every chart is played with every device, which takes some minutes. Else each plays some.
    /// </summary>
    private static readonly bool PlaysAll = Environment.GetEnvironmentVariable("ZELK_PLAY_ALL") != null;

    /// <summary>
    /// The three devices start at different charts with the same step, so they spread over the
    /// list: the mouse takes 0, 9, 18, the keyboard 1, 10, 19 and the gamepad 2, 11, 20. Each
    /// device also plays the chart of all kinds.
    /// </summary>
    [Theory]
    [InlineData("mouse", 0)]
    [InlineData("keyboard", 1)]
    [InlineData("gamepad", 2)]
    public void A_good_player_gets_a_full_combo_with_any_device(string device, int first)
    {
        ForEachChart((chart, host) => PlayWell(chart, host, device), first, step: 9);
        var all = new TestHost();
        GameTuning.Load();
        PlayWell(TestSongs.Chart(AllKinds, TestSongs.Clip()), all, device);
    }

    [Fact]
    public void A_tutorial_can_be_finished() =>
        ForEachChart(static (chart, host) => PlayWell(chart, host, "mouse"), first: 0, step: 3, "TutorialSongs");

    [Fact]
    public void Who_does_nothing_fails() => ForEachChart(static (chart, host) =>
    {
        using var run = new SongRun(chart, host);
        run.Run(null);
        Assert.True(SongRun.Play.playStateStatus == PlayStateStatus.Failure, SongRun.Describe(chart));
    }, first: 0, step: 6);

    /// <summary>
    /// At 100 frames per second a frame lasts 10 ms, so 60 ms are six whole frames. Only notes with
    /// a timed hit are checked.
    /// </summary>
    [Fact]
    public void Taps_that_come_60_ms_late_all_get_the_grade_of_that_window() => ForEachChart(static (chart, host) =>
    {
        using var run = new SongRun(chart, host, framesPerSecond: 100);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig.Host) { Late = TrackTick.FromMilliseconds(60) });
        var play = SongRun.Play;
        for (var i = 0; i < play.NoteData!.noteCount; i++)
            if (play.NoteData.GetDerivedData(i).IsTimedHit)
                Assert.True(
                    play.ScoreState.GetNoteState(i).timingAccuracy == NoteTimingAccuracy.Good, SongRun.Describe(chart));
    }, first: 3, step: 24);

    /// <summary>
    /// Plays one chart without a mistake. The combo must equal the number of hitable notes, so a
    /// single break anywhere is enough to fail.
    /// </summary>
    private static void PlayWell(TrackData chart, TestHost host, string device)
    {
        using var run = new SongRun(chart, host);
        // Long notes want both buttons of a mouse at once.
        var pauses = false;
        // Gathered over all frames, since a press seen in one frame would be gone by the end of
        // the song.
        FrameLoop.Add(FramePhase.Update, () => pauses |= InputMapping.GetKeyDown(InputMapping.ZelkCommands.Pause));
        run.Run(device switch
        {
            "mouse" => new ScriptedPlayer.WithMouse(run.Rig.Host),
            "keyboard" => new ScriptedPlayer.WithKeyboard(run.Rig),
            _ => new ScriptedPlayer.WithGamepad(run.Rig.PlugInGamepad()),
        });
        var play = SongRun.Play;
        Assert.True(play.Combo == play.MaxPossibleScoreState.TotalHitableNotes, SongRun.Describe(chart));
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
        Assert.False(pauses, SongRun.Describe(chart));
    }

    /// <summary>
    /// With first 3 and step 24 the charts 3, 27, 51 and so on are played. If PlaysAll is set, both
    /// numbers are ignored and the loop takes every chart from 0.
    /// </summary>
    private static void ForEachChart(Action<TrackData, TestHost> play, int first, int step, string list = "MainSongs")
    {
        var charts = ListCharts(list);
        for (var i = PlaysAll ? 0 : first; i < charts.Count; i += PlaysAll ? 1 : step)
        {
            var (song, difficulty) = charts[i];
            var host = new TestHost();
            GameTuning.Load();
            ClipInfo.ClipLengths = new FileLengths();
            // The difficulty is a place in info.difficulties, so ChartsOf has to give the charts
            // in that same order.
            var chart = ContentSongs.ChartsOf(ContentSongs.In(list).ElementAt(song)).ElementAt(difficulty);
            ContentSongs.LoadClip(chart);
            play(chart, host);
        }
    }

    /// <summary>
    /// Returns places in the list and not the charts, because the host they are listed under is
    /// disposed on return. ForEachChart looks each one up again under its own host.
    /// </summary>
    private static List<(int Song, int Difficulty)> ListCharts(string list)
    {
        using var host = new TestHost();
        var songs = ContentSongs.In(list).ToArray();
        return [.. songs.SelectMany(static (info, song) => info.difficulties!.Select((_, index) => (song, index)))];
    }

    /// <summary>
    /// Takes the length of a clip from its sound file, as frames divided by sample rate: 88200
    /// frames at 44100 per second are 2 s. The lengths are kept in a static table by Guid, so the
    /// new instance made for each chart does not decode a known file again.
    /// </summary>
    internal sealed class FileLengths : IClipLengths
    {
        private static readonly Dictionary<string, double> Known = [];

        public double GetLength(AudioClipAssetReference clip)
        {
            if (Known.TryGetValue(clip.Guid, out var length)) return length;
            using var sound = AudioDecoder.Open(File.ReadAllBytes(Path.Combine(Paths.Content, clip.Guid + ".ogg")));
            return Known[clip.Guid] = (double)sound.Frames / sound.SampleRate;
        }
    }
}
