/*
 * Runs two lesson charts and checks what a lesson does at an unplayed note: its clock stops until
 * the note is hit, and a motion player's first press may bring up the tutorial display.
 */
using Zelk.Services;
using Zelk.Tests.Chart;

namespace Zelk.Tests.Gameplay;

public sealed class LessonWaitTests
{
    [Fact]
    public void A_lesson_waits_for_the_tap_that_ends_a_spin()
    {
        using var play = new ScriptedPlay("1000:> 2000:t 4000:m", isLesson: true);
        play.Do("1000:flick+");
        // These 800 steps would run far past the tap at 2000 ms, so a time still within 2.0 to
        // 2.15 s shows that the lesson is holding.
        for (var frame = 0; frame < 800; frame++) play.Step();
        Assert.InRange(play.Time, 2.0, 2.15);
        play.Do("0:tap");
        for (var frame = 0; frame < 200; frame++) play.Step();
        Assert.True(play.Time > 2.5, $"{play.Time}: {play.Grades}");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_turns_by_motion_is_told_at_the_first_press_that_turning_is_enough(bool alwaysMoves)
    {
        var host = new TestHost();
        GameTuning.Load();
        var chart = TestSongs.Chart("2000:m 4000:m", TestSongs.Clip());
        chart.isTutorial = true;
        using var run = new SongRun(chart, host);
        var settings = PlayerInputSettingsProfileStore.Instance!;
        settings.UseMotionControls.SetValue(1);
        settings.GamepadMotionAlwaysMoves.SetValue(alwaysMoves ? 1 : 0);
        var pad = new Gamepad();
        pad.AddMotionSensors();
        run.Rig.PlugInGamepad(pad);
        var controller = run.Rig.Service<EngineInputSystemService>().Controllers.Single(c => c.Device == pad);
        // The pad must be plugged in before its controller can be looked up, and the mapping is
        // added between Begin and End.
        controller.BeginModifyingMapping();
        controller.AddMapping(new SerializedControl { command = ZelkCommands.MotionGrabWheel, path = "/buttonSouth" });
        controller.EndModifyingMapping();
        run.Run(null, until: 1.9);
        pad.South.Press();
        run.Run(null, until: 1.95);
        // A tick of 0 means not displayed yet.
        Assert.Equal(alwaysMoves, SongRun.Play.ScoreState!.GetOrCreateTutorialNoteState(0).displayTutorialAtTick != 0);
    }
}
