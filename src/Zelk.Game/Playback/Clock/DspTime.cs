/*
 * Keeps whole frames apart from the fraction, so that the fraction stays fine however far the
 * position is; the operators all go through the constructor, which carries whole frames over.
 */
namespace GameSystems.TrackPlayback;

/// <summary>An exact position in frames at 48 kHz: whole frames, and a fraction from 0 to below 1.</summary>
public readonly struct DspTime
{
    public readonly long Frame;
    public readonly double SubFrame;

    public DspTime(double frames) : this(0, frames)
    {
    }

    public DspTime(long frame, double subFrame)
    {
        // Rounding down, not towards zero, keeps the fraction from being negative: frame 10 with
        // -0.25 becomes frame 9 with 0.75.
        var whole = Math.Floor(subFrame);
        Frame = double.IsPositiveInfinity(whole) ? long.MinValue : frame + (long)whole;
        // Infinity minus itself would be NaN.
        SubFrame = double.IsFinite(whole) ? subFrame - whole : 0.0;
    }

    public double AsDouble => Frame + SubFrame;

    public static DspTime operator +(DspTime a, double frames) => new(a.Frame, a.SubFrame + frames);

    public static DspTime operator -(DspTime a, double frames) => new(a.Frame, a.SubFrame - frames);

    public static DspTime operator +(DspTime a, DspTime b) => new(a.Frame + b.Frame, a.SubFrame + b.SubFrame);

    public static DspTime operator -(DspTime a, DspTime b) => new(a.Frame - b.Frame, a.SubFrame - b.SubFrame);

    public override string ToString() => $"{AsDouble}";
}
