using System.Globalization;
using Zelk.States;
using Zelk.Tests.Chart;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>
/// A play of some notes, frame by frame, without window or sound. What the player does is written like the notes:
/// <c>"990:tap 1500:hold 1800:let 2000:flick+"</c>. Between the entries of a turn (<c>1000:turn15</c>) the wheel is
/// moved evenly.
/// </summary>
internal sealed class ScriptedPlay : IDisposable
{
    private readonly TestHost _host = new();
    private readonly ScriptedHand _hand = new();
    private readonly Queue<(double Time, string Action)> _script = [];
    private readonly double _frame;

    public ScriptedPlay(
        string notes, int framesPerSecond = 100, Action<GameplayVariables>? tune = null,
        SetupParameters setup = default, bool isLesson = false, double bpm = 120)
    {
        _frame = 1.0 / framesPerSecond;
        Tuning = GameTuning.Load();
        SetRoundNumbers(Tuning);
        tune?.Invoke(Tuning);
        var chart = TestSongs.Chart(notes, TestSongs.Clip(bpm));
        chart.isTutorial = isLesson;
        PlayStarter.Start(chart, setup);
        Play.wheelState.wheelInputMethods.Clear();
        Play.wheelState.wheelInputMethods.Add(_hand);
    }

    public GameplayVariables Tuning { get; }

    public PlayState Play => Track.PlayStates[0];

    public ScoreState Score => Play.ScoreState!;

    /// <summary>Seconds.</summary>
    public double Time { get; private set; }

    /// <summary>The grade of every note.</summary>
    public string Grades => string.Join(' ', Score.noteStates.Select(static state => state.timingAccuracy));

    public ScriptedPlay Do(string script)
    {
        foreach (var entry in script.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = entry.IndexOf(':');
            _script.Enqueue((double.Parse(entry[..colon], CultureInfo.InvariantCulture) / 1000, entry[(colon + 1)..]));
        }
        return this;
    }

    public ScriptedPlay Until(double milliseconds)
    {
        while (Time < milliseconds / 1000 - _frame / 2) Step();
        return this;
    }

    /// <summary>To the end of the last note, and until nothing can change any more.</summary>
    public ScriptedPlay ToEnd()
    {
        var last = Play.NoteData!.noteCount - 1;
        return Until(Play.NoteData.GetTickOrSustainEnd(last).ToSeconds() * 1000 + 1500);
    }

    public void Step()
    {
        // A lesson slows its music.
        Time += _frame * Play.pitchScale;
        _host.Step(1, _frame);
        _hand.Begin();
        while (_script.TryPeek(out var next) && next.Time <= Time + _frame / 100) _hand.Act(_script.Dequeue().Action);
        Play.PlaybackHandle.SetMusicPlaybackTime(Time);
        Track.UpdatePlay();
        Time = Play.GetMusicTime();
    }

    public void Dispose()
    {
        GameStates.WorldMenu.BecomeActive();
        _host.Dispose();
    }

    /// <summary>Those that tests count with. The game's own may be tuned at any time.</summary>
    private static void SetRoundNumbers(GameplayVariables tuning)
    {
        tuning.healthLossPerNormalNote = [10, 15, 20];
        tuning.healthLossPerTapNote = tuning.healthLossPerDrumBeat = 30;
        tuning.spins.healthLoss = tuning.worms.healthLoss = 40;
        tuning.perDifficultySettings = null;
        tuning.defaultDifficultySettings = new() { maxHealth = 600, healthReviveSpeed = 10 };
    }
}
