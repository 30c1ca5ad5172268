namespace Composer;

/// <summary>A struck sound: its length doesn't depend on how long the note is held.</summary>
public abstract class Drum(Settings s) : Instrument
{
    protected readonly double Tune = Pow(2, s["tune", 0] / 12);
    private readonly double _tail = s["tail", 1];

    /// <summary>
    /// No skin is struck twice at the same spot: a factor round 1 for what differs from stroke to stroke.
    /// </summary>
    protected static double Vary(ref Noise chance, double by) => 1 + chance.Next() * by;

    protected double Decay(double seconds) => Exp(-6.9 / (seconds * _tail * StereoBuffer.Rate));

    protected static void Mix(StereoBuffer into, int at, double left, double right)
    {
        if (at >= into.Length)
            return;
        into.Left[at] += (float)left;
        into.Right[at] += (float)right;
    }
}
