using Zelk.Services;
using Zelk.States;
using Zelk.Tests.Input;
using Zelk.UI;

namespace Zelk.Tests.Gameplay;

/// <summary>A song of the game, played to its end by somebody with real devices, as fast as the machine can.</summary>
internal sealed class SongRun : IDisposable
{
    private readonly InputRig _rig;
    private readonly double _frame;
    private long _allocated;

    public SongRun(TrackData chart, TestHost host, double framesPerSecond = 60, int players = 1, SetupParameters setup = default)
        : this(() => PlayStarter.Start(chart, setup, players), host, framesPerSecond)
    {
    }

    /// <summary>With all that belongs to the song, and not its notes alone.</summary>
    public SongRun(PlayableTrackDataHandle song, TestHost host, double framesPerSecond = 60)
        : this(() => PlayStarter.Start(song), host, framesPerSecond)
    {
    }

    private SongRun(Action start, TestHost host, double framesPerSecond)
    {
        _frame = 1 / framesPerSecond;
        _rig = new InputRig(host: host, values: typeof(Player_Offline)) { IsInGame = true };
        PlayerServiceManager.CurrentActionSetFunc = static () => InputMapping.ActionSets.Gameplay;
        start();
        Time = Play.CurrentTrackTick.ToSeconds();
    }

    public static PlayState Play => Track.PlayStates[0];

    public InputRig Rig => _rig;

    public TestHost Host => _rig.Host;

    public double Time { get; private set; }

    /// <summary>Goes on from another place.</summary>
    public void Start(double time) => Time = time;

    /// <summary>Bytes that play itself allocates in the thriftiest of several stretches, each so many seconds long.</summary>
    public long GetSteadyAllocation(ScriptedPlayer player, double seconds)
    {
        var least = long.MaxValue;
        for (var i = 0; i < 3 && least > 0; i++)
        {
            _allocated = 0;
            Run(player, until: Time + seconds);
            least = Math.Min(least, _allocated);
        }
        return least;
    }

    /// <summary>Until a practice goes back to the start of its part, or so far.</summary>
    public void Run(ScriptedPlayer? player, double until = double.PositiveInfinity)
    {
        var end = Math.Min(Play.TrackData!.GameplayEndTick.ToSeconds() + 1, until);
        while (Time < end && !Play.Completed)
        {
            Time += _frame * PlayState.BasePitch;
            player?.Act(Track.PlayStates[player.Player], Time.ToTrackTick(), (float)_frame);
            _rig.Host.Step(1, _frame);
            Play.PlaybackHandle.SetMusicPlaybackTime(Time);
            _allocated += Allocation.Of(Track.UpdatePlay);
            if (!Play.IsInPracticeMode || Play.GetMusicTime() is var now && now >= Time - _frame) continue;
            Time = now;
            return;
        }
    }

    /// <summary>What went wrong, for who has to find out why.</summary>
    public static string Describe(TrackData chart)
    {
        var score = Play.ScoreState!;
        var most = Play.MaxPossibleScoreState.TotalHitableNotes;
        var lines = new List<string> { $"{chart.Name}: {Play.playStateStatus}, combo {Play.Combo} of {most}" };
        for (var i = 0; i < score.noteStates.Length && lines.Count < 12; i++)
            if (Play.NoteData!.GetDerivedData(i).IsScorable &&
                (!score.noteStates[i].DidMakeInitialHit || score.GetSustainState(i).HasDroppedAnyScore))
            {
                ref var state = ref score.noteStates[i];
                lines.Add($"{i} {Play.NoteData.GetNote(i)}: {state.clearType} {state.timingAccuracy}");
            }
        return string.Join('\n', lines);
    }

    public void Dispose()
    {
        GameStates.WorldMenu.BecomeActive();
        _rig.Dispose();
    }
}
