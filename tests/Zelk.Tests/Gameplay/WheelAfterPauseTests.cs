/*
 * Turns the wheel with a mouse, finger or stick, lets go at a chosen moment around a pause, and
 * measures how far the wheel moves once the music plays again. Hand imitates the player: Turn
 * moves the device for 20 frames, LetGo releases it, and Pass lets frames go by whether or not the
 * song is running. Only a release in play may leave a push, which must then outlast the pause.
 */
using Zelk.Framework;
using Zelk.Services;
using Zelk.Tests.Chart;
using Zelk.Tests.Input;

namespace Zelk.Tests.Gameplay;

/// <summary>The wheel stands where the player has left it, whatever it was turned with.</summary>
public sealed class WheelAfterPauseTests
{
    /// <summary>
    /// The order counts: the test compares with &gt;= to find the moments that come after the
    /// pause.
    /// </summary>
    public enum Moment { InPlay, InThePause, InTheCountdown, RightAfterIt }

    [Theory]
    [InlineData("mouse", Moment.InPlay, true)]
    [InlineData("mouse", Moment.InThePause, false)]
    [InlineData("mouse", Moment.InTheCountdown, false)]
    [InlineData("mouse", Moment.RightAfterIt, false)]
    [InlineData("finger", Moment.InThePause, false)]
    [InlineData("stick 0", Moment.InThePause, false)]
    [InlineData("stick 1", Moment.InThePause, false)]
    [InlineData("stick 1", Moment.InTheCountdown, false)]
    [InlineData("stick 2", Moment.InThePause, false)]
    public void Only_who_turns_and_lets_go_in_play_gives_the_wheel_a_push(string device, Moment letsGo, bool turnsOn)
    {
        var host = new TestHost();
        GameTuning.Load();
        using var run = new SongRun(TestSongs.Chart("15000:t", TestSongs.Clip()), host);
        var pad = run.Rig.PlugInGamepad();
        PlayerSettingsData.Instance!.MouseAlwaysMoves.SetValue(0);
        // The last digit of the device name is the control style, so "stick 2" sets 2.
        if (device.StartsWith("stick")) PlayerInputSettingsProfileStore.Instance!.GamepadControlStyle!.SetValue(device[^1] - '0');
        run.Run(null, until: 0.5);
        var hand = new Hand(run, pad, device);
        hand.Turn();
        if (letsGo == Moment.InPlay) hand.LetGo();
        Track.PauseGame();
        hand.Pass(20);
        if (letsGo == Moment.InThePause) hand.LetGo();
        Track.UnPauseGame();
        // A hand that is still holding on turns again during the countdown, so there is fresh
        // movement that could wrongly become a push.
        if (letsGo >= Moment.InTheCountdown) hand.Turn();
        hand.Pass(20);
        if (letsGo == Moment.InTheCountdown) hand.LetGo();
        var wheel = SongRun.Play.wheelState;
        // Taken before the music resumes, so whatever the wheel does from here on counts as
        // turning by itself.
        var angle = wheel.currentAngle;
        while (!SongRun.Play.IsMusicPlaying()) hand.Pass(1);
        if (letsGo == Moment.RightAfterIt) hand.LetGo();
        hand.Pass(60);
        // Wrapping keeps a step across the end of the circle small: a difference of -350 counts as
        // 10.
        var turned = MathF.Abs(Wheel.WrapToHalfCircle(wheel.currentAngle - angle));
        Assert.True(turnsOn ? turned > 15f : turned < 0.5f, $"Turned by {turned}");
    }

    private sealed class Hand(SongRun run, Gamepad pad, string device)
    {
        private Vector2 _finger = new(Window.Width * 0.4f, 50f);

        public void Pass(int frames)
        {
            // While music plays, SongRun drives the frames, and a millisecond more is less than
            // one frame at 60 per second. Otherwise the host steps and the play is updated by
            // hand.
            for (var i = 0; i < frames; i++)
                if (SongRun.Play.IsMusicPlaying()) run.Run(null, until: run.Time + 0.001);
                else
                {
                    run.Host.Step();
                    Track.UpdatePlay();
                }
        }

        public void Turn()
        {
            if (device == "mouse") run.Host.Mouse.Buttons[0].Press();
            if (device == "finger") run.Host.TouchScreen.Begin(1, _finger);
            for (var i = 0; i < 20; i++)
            {
                if (device == "mouse") run.Host.Mouse.Report(run.Host.Mouse.Position, new Vector2(10f, 0f));
                // Twenty moves of a fiftieth carry the finger from 40 to 80 percent of the
                // window's width.
                if (device == "finger") run.Host.TouchScreen.Move(1, _finger += new Vector2(Window.Width / 50f, 0f));
                // Style 2 gets a circling stick, 0.3 radians a frame and so nearly a full round in
                // 20 frames. The others are held fully to the right.
                if (device.StartsWith("stick")) pad.LeftStick.Report(device == "stick 2" ? new(MathF.Sin(i * 0.3f), MathF.Cos(i * 0.3f)) : Vector2.UnitX);
                Pass(1);
            }
        }

        public void LetGo()
        {
            // Releases all devices, whichever is in use. The frame at the end is needed because
            // input counts only from the next frame on.
            run.Host.Mouse.Buttons[0].Release();
            run.Host.TouchScreen.End(1, _finger);
            pad.LeftStick.Report(Vector2.Zero);
            Pass(1);
        }
    }
}
