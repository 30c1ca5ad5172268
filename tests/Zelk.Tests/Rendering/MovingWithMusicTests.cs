/*
 * Checks the timing behind moving backgrounds: the blend between track settings, the pulse that
 * shaders read, and the beat that goes on in menus. The first test is plain arithmetic on a list.
 * The other two run a scripted play for one second and then call the time system's update by hand,
 * reading its shared Payload and the shader globals.
 */
using Zelk.Rendering;
using Zelk.States;
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

public class MovingWithMusicTests
{
    [Theory]
    [InlineData(1250, 0, 1000, 0.5f)]
    [InlineData(1900, 0, 1000, 1f)]
    [InlineData(2000, 1000, 2000, 0f)]
    [InlineData(2001, 0, 0, 0f)]
    [InlineData(-1, 0, 0, 0f)]
    public void Settings_take_over_from_the_ones_before_them(long tick, long from, long to, float t)
    {
        List<TrackTurnDefaultSettingsAtTime> settings = [];
        foreach (var start in (long[])[0, 1000, 2000])
            settings.Add(new() { Tick = new(start), TransitionLength = new(500) });
        // A setting takes over from its own tick on, over its transition length: at 1250 that is
        // 250 / 500 = 0.5, and at 1900 the blend has stopped at 1. At exactly 2000 the last
        // setting is chosen but has no weight yet.
        var blend = BlendHelper.GetBlendForTime(settings, new TrackTick(tick));
        Assert.Equal((new TrackTick(from), new TrackTick(to), t), (blend.a.Tick, blend.b.Tick, blend.t));
    }

    /// <summary>Endless play grows ever faster, and players bring music of their own.</summary>
    [Theory]
    [InlineData(120, 1f)]
    [InlineData(180, 1f)]
    [InlineData(240, 0.5f)]
    [InlineData(400, 0.25f)]
    public void Worlds_flash_at_most_three_times_a_second(double bpm, float pulsesPerBeat)
    {
        using var play = new ScriptedPlay("5000:t", bpm: bpm);
        var system = new TimeReactiveObjectSystem();
        play.Until(1000);
        system.UpdateInitialised();
        var beat = TimeReactiveObjectSystem.Payload.Beat;
        // The pulse is halved until it is no faster than three a second. 180 bpm gives exactly 3
        // and stays, 240 gives 4 and is halved to 2, and 400 gives 6.7, which has to be halved
        // twice to reach 1.7.
        Assert.Equal(beat * pulsesPerBeat, ShaderGlobals.GetFloat(ShaderIds.Of("_PulseTime")), 0.001f);
        Assert.Equal(bpm / 60.0, beat, 0.01);
    }

    [Fact]
    public void Menus_keep_an_even_beat()
    {
        using var play = new ScriptedPlay("5000:t");
        var system = new TimeReactiveObjectSystem();
        play.Until(1000);
        system.UpdateInitialised();
        var inPlay = TimeReactiveObjectSystem.Payload;
        Assert.Equal(1.0, inPlay.TrackTime, 0.001);
        Assert.Equal(1.0 / play.Play.TrackData!.GameplayEndTick.ToSeconds(), inPlay.NormalisedTrackTime, 0.001);

        // Without music the beat runs on by itself, and finds to the speed of the clock without a jump.
        GameStates.WorldMenu.BecomeActive();
        // This update takes in the change of state before the first beat is noted, so the loop
        // measures only steps made within the menu.
        system.UpdateInitialised();
        float beat = TimeReactiveObjectSystem.Payload.Beat, speed = 0f;
        for (var i = 0; i < 1000; i++)
        {
            system.UpdateInitialised();
            // Beats per second of one update. No frame is stepped in the loop, so the clock's
            // delta is the same throughout. The speed may drift but not stop or leap, and ends
            // near one beat a second.
            speed = (TimeReactiveObjectSystem.Payload.Beat - beat) / Clock.UnscaledDelta;
            Assert.InRange(speed, 0.1f, 4f);
            beat = TimeReactiveObjectSystem.Payload.Beat;
        }
        Assert.Equal(1f, speed, 0.05f);
    }
}
