/*
 * Tests how hits, holds and clocks become the numbers that move the background. One test plays a
 * small chart with a scripted mouse and reads activity curves and particle states between
 * stretches of play; the others call single functions with worked values. The run only moves
 * forward, so its checks have to stand in rising order of time.
 */
using Zelk.Backgrounds;
using Zelk.Chart;
using Zelk.Gameplay;
using Zelk.Tests.Chart;
using Zelk.Tests.Gameplay;

namespace Zelk.Tests.Backgrounds;

/// <summary>How the world hears of the play.</summary>
public class ResponseTests
{
    /// <summary>
    /// A hit counts 1, fades to 0 within 0.5 s and is then doubled: 0.1 s after it, 2 * 0.8 = 1.6.
    /// A single hit stays below the cap of 1.2.
    /// </summary>
    private static readonly TrackActivityCurveFromNoteType Taps = new()
    {
        noteType = NoteType.Tap, curve = Curve.Linear(0f, 1f, 0.5f, 0f), maxAccumulatedValue = 1.2f, valueScale = 2f,
    };

    private static readonly TrackActivityCurveFromNoteHold Holds = new() { strength = 0.5f };

    [Fact]
    public void The_world_wakes_with_hits_and_holds_and_sleeps_again()
    {
        var host = new TestHost();
        GameTuning.Load();
        using var run = new SongRun(TestSongs.Chart("3000:t 5000:h 7000:.", TestSongs.Clip()), host);
        var player = new ScriptedPlayer.WithMouse(run.Rig.Host);
        Assert.Equal((0f, 0f), Listen(2.9));
        Assert.InRange(Listen(3.1).taps, 1.4f, 2f);
        Assert.Equal(ParticleStateType.EndSuccess, StateOf(0));
        Assert.Equal((0f, 0f), Listen(4));
        Assert.Equal((0f, 0.5f), Listen(6));
        Assert.Equal(ParticleStateType.StartSuccess, StateOf(1));
        Assert.Equal((0f, 0f), Listen(7.5));

        (float taps, float holds) Listen(double time)
        {
            run.Run(player, until: time);
            var play = SongRun.Play;
            return (Taps.GetCurveTotal(play.CurrentTrackTick, play), Holds.GetCurveTotal(play.CurrentTrackTick, play));
        }

        static ParticleStateType StateOf(int note) =>
            EmitParticlesWithNoteType.GetParticleStateForNote(SongRun.Play, note).ParticleStateType;
    }

    /// <summary>
    /// Counts the whole steps that time * rate has passed: from 0.9 to 3.1 that is 3. A new note
    /// gets one more at its start, so 0.02 s already gives 1. Time running backwards or a rate of 0
    /// gives none.
    /// </summary>
    [Theory]
    [InlineData(0f, 0.02f, true, 10f, 1)]
    [InlineData(0.02f, 0.09f, false, 10f, 0)]
    [InlineData(0.09f, 0.31f, false, 10f, 3)]
    [InlineData(0.5f, 0.4f, false, 10f, 0)]
    [InlineData(0f, 1f, true, 0f, 0)]
    public void Particles_stream_evenly_while_a_note_is_held(float before, float now, bool isNew, float rate,
        int expected) =>
        Assert.Equal(expected, EmitParticlesWithNoteType.GetEmissionCountForContinuous(before, now, isNew, rate));

    /// <summary>
    /// At an even speed the way would be 0.5 * 1 = 0.5, but the words slow down and have come only
    /// 0.316. A settling time close to zero or a negative time gives 0.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 2f, 1f, 0.316f)]
    [InlineData(0.5f, 0.0005f, 1f, 0f)]
    [InlineData(0.5f, 2f, -1f, 0f)]
    public void Words_glide_to_their_place(float speed, float settles, float time, float expected) =>
        Assert.Equal(expected, BackgroundLyricLineDisplay.LinearToStationary(speed, settles, time), 3);

    /// <summary>
    /// The clock is shifted, scaled and then wrapped: (3.25 + 0.5) * 2 = 7.5, which a repeat of 4
    /// turns into 3.5. A repeat of 0 does not wrap, and the result may be negative. A clock outside
    /// the enum gives 0, even with an offset of 1.
    /// </summary>
    [Theory]
    [InlineData(TrackAnimationTimeScale.Beat, 0.5, 2, 4, 3.5)]
    [InlineData(TrackAnimationTimeScale.Beat, 0.5, 2, 0, 7.5)]
    [InlineData(TrackAnimationTimeScale.Seconds, -2, 1, 0, -0.5)]
    [InlineData((TrackAnimationTimeScale)9, 1, 1, 0, 0)]
    public void Things_follow_the_clock_that_they_name(TrackAnimationTimeScale clock, double offset, double scale,
        double repeat, double expected)
    {
        var time = new Zelk.Rendering.TimePayload { BeatTime = 3.25, TrackTime = 1.5 };
        Assert.Equal(expected, time.GetTime(clock, offset, scale, repeat), 6);
    }
}
