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

    [Theory]
    [InlineData("mouse")]
    [InlineData("keyboard")]
    [InlineData("gamepad")]
    public void A_good_player_gets_a_full_combo_with_any_device(string device)
    {
        var devices = new[] { "mouse", "keyboard", "gamepad" };
        ForEachChart((chart, host) => PlayWell(chart, host, device), devices.Length, Array.IndexOf(devices, device));
        var all = new TestHost();
        GameTuning.Load();
        PlayWell(TestSongs.Chart(AllKinds, TestSongs.Clip()), all, device);
    }

    [Fact]
    public void Who_does_nothing_fails() => ForEachChart(static (chart, host) =>
    {
        using var run = new SongRun(chart, host);
        run.Run(null);
        Assert.True(SongRun.Play.playStateStatus == PlayStateStatus.Failure, SongRun.Describe(chart));
    });

    [Fact]
    public void Taps_that_come_60_ms_late_all_get_the_grade_of_that_window() => ForEachChart(static (chart, host) =>
    {
        using var run = new SongRun(chart, host, framesPerSecond: 200);
        run.Run(new ScriptedPlayer.WithMouse(run.Rig) { Late = TrackTick.FromMilliseconds(60) });
        var play = SongRun.Play;
        for (var i = 0; i < play.NoteData!.noteCount; i++)
            if (play.NoteData.GetDerivedData(i).IsTimedHit)
                Assert.True(
                    play.ScoreState.GetNoteState(i).timingAccuracy == NoteTimingAccuracy.Good, SongRun.Describe(chart));
    }, every: 12);

    private static void PlayWell(TrackData chart, TestHost host, string device)
    {
        using var run = new SongRun(chart, host);
        run.Run(device switch
        {
            "mouse" => new ScriptedPlayer.WithMouse(run.Rig),
            "keyboard" => new ScriptedPlayer.WithKeyboard(run.Rig),
            _ => new ScriptedPlayer.WithGamepad(run.Rig.PlugInGamepad()),
        });
        var play = SongRun.Play;
        Assert.True(play.Combo == play.MaxPossibleScoreState.TotalHitableNotes, SongRun.Describe(chart));
        Assert.Equal(PlayStateStatus.Success, play.playStateStatus);
    }

    /// <summary>To play them all each time would take minutes: some are enough, and every song is among them.</summary>
    private static void ForEachChart(Action<TrackData, TestHost> play, int every = 1, int from = 0)
    {
        var names = ListCharts();
        for (var i = from; i < names.Count; i += every)
        {
            var name = names[i];
            var host = new TestHost();
            GameTuning.Load();
            ClipInfo.ClipLengths = new FileLengths();
            var charts = ContentSongs.In("MainSongs").SelectMany(ContentSongs.ChartsOf);
            var chart = charts.First(chart => chart.Name == name);
            ContentSongs.LoadClip(chart);
            play(chart, host);
        }
    }

    private static List<string> ListCharts()
    {
        using var host = new TestHost();
        GameTuning.Load();
        return [.. ContentSongs.In("MainSongs").SelectMany(ContentSongs.ChartsOf).Select(static chart => chart.Name)];
    }

    private sealed class FileLengths : IClipLengths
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
