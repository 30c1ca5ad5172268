namespace Zelk.Tests.Gameplay;

public sealed class LessonWaitTests
{
    [Fact]
    public void A_lesson_waits_for_the_tap_that_ends_a_spin()
    {
        using var play = new ScriptedPlay("1000:> 2000:t 4000:m", isLesson: true);
        play.Do("1000:flick+");
        for (var frame = 0; frame < 800; frame++) play.Step();
        Assert.InRange(play.Time, 2.0, 2.15);
        play.Do("0:tap");
        for (var frame = 0; frame < 200; frame++) play.Step();
        Assert.True(play.Time > 2.5, $"{play.Time}: {play.Grades}");
    }
}
