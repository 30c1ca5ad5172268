namespace Zelk.Tests.Gameplay;

/// <summary>
/// Turns well and strikes about in time, but forgets a share of the notes: their strokes are left out, and their colours are
/// not turned to.
/// </summary>
internal sealed class ForgetfulPlayer(TestHost host, double share, int seed) : ScriptedPlayer.WithMouse(host)
{
    /// <summary>Milliseconds that a stroke is usually off, and the most.</summary>
    private const double Slip = 30.0, MostSlip = 90.0;

    protected override TrackTick GetSlip(int noteIndex)
    {
        var dice = Dice(noteIndex);
        if (dice.NextDouble() < share) return TrackTick.FromMilliseconds(1_000_000);
        // Four of them are nearly a normal distribution.
        var error = (dice.NextDouble() + dice.NextDouble() + dice.NextDouble() + dice.NextDouble() - 2.0) * Math.Sqrt(3.0);
        return TrackTick.FromMilliseconds((long)Math.Clamp(error * Slip, -MostSlip, MostSlip));
    }

    protected override float GetStray(int noteIndex) => Dice(noteIndex).NextDouble() < share ? Zelk.Gameplay.Wheel.ColorAngle : 0f;

    /// <summary>Asked for several times, so it hangs on the note alone.</summary>
    private Random Dice(int noteIndex) => new(seed * 100_003 + noteIndex);
}
