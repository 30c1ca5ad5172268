namespace Zelk.Tests.Gameplay;

public class JudgementTests
{
    [Theory]
    [InlineData("1000:t", "1000:tap", "PerfectPlus")]
    [InlineData("1000:t", "960:tap", "EarlyGreat")]
    [InlineData("1000:t", "1060:tap", "Good")]
    [InlineData("1000:t", "1110:tap", "Failed")]
    [InlineData("1000:t", "", "Failed")]
    [InlineData("1000:t", "900:turn15 1000:tap", "Failed")]
    [InlineData("1000:t 1030:t", "1010:tap", "PerfectPlus Failed")]
    public void Taps_are_graded_by_their_time_on_their_colour(string notes, string script, string grades)
    {
        using var play = new ScriptedPlay(notes);
        Assert.Equal(grades, play.Do(script).ToEnd().Grades);
    }
}
