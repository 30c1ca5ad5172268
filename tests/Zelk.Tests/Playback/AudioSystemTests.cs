/*
 * Checks that AudioSystem gets sound going again when the device's clock stops and when there was
 * no device at first. The tests call UpdateInitialised by hand after each step of the host and
 * watch the result through the static AudioOutput and the log.
 */
namespace Zelk.Tests.Playback;

public sealed class AudioSystemTests
{
    [Fact]
    public void A_device_that_stands_still_is_opened_again()
    {
        using var host = new TestHost();
        var system = new AudioSystem();
        system.Init(null);
        var told = 0;
        void Count(LogLevel level, string text) => told += text.Contains("stands still") ? 1 : 0;
        Log.Written += Count;
        AudioOutput.Open();
        // Opening may itself write to the log, so counting starts afresh here.
        told = 0;
        var stillAt = AudioOutput.Clock;
        // The limit ends the loop if the message never comes, and the count below then fails.
        for (var i = 0; i < 5000 && told == 0; i++)
        {
            host.Step();
            system.UpdateInitialised();
        }
        Log.Written -= Count;
        Assert.Equal(1, told);
        // The clock moves in real time and not with the host's steps, so it gets up to ten seconds
        // to pass the value it was stuck at.
        Assert.True(SpinWait.SpinUntil(() => AudioOutput.Clock > stillAt, 10_000));
    }

    /// <summary>The game may have started before the system's sound.</summary>
    [Fact]
    public void While_there_is_no_device_one_is_looked_for()
    {
        using var host = new TestHost();
        var system = new AudioSystem();
        system.Init(null);
        using var driver = new SoundDriver("none");
        AudioOutput.Open();
        Assert.True(AudioOutput.IsWithoutDevice);
        system.UpdateInitialised();
        Assert.True(AudioOutput.IsWithoutDevice);

        // One that keeps time is one that was asked for.
        driver.Change("dummy");
        // A hundred steps of a quarter second give the system 25 seconds of game time in which to
        // look again.
        for (var i = 0; i < 100 && AudioOutput.IsWithoutDevice; i++)
        {
            host.Step(seconds: 0.25);
            system.UpdateInitialised();
        }
        Assert.False(AudioOutput.IsWithoutDevice);
    }
}
