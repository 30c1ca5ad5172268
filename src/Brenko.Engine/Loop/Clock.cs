using System.Diagnostics;

namespace Brenko.Engine;

/// <summary>
/// The time of the frame. Everything here stays as it is for a whole frame, except <see cref="RealNow"/>.
/// Running times are read off the true clock and never added up from frames.
/// </summary>
public static class Clock
{
    /// <summary>A stalled frame counts as this long at most, so that nothing jumps when the program comes back.</summary>
    public const float LongestDelta = 0.25f;

    private const float ShortestDelta = 1e-5f;
    private const double LongestHitch = 1.0;

    private static readonly long Start = Stopwatch.GetTimestamp();
    private static Func<double> _source = SystemSeconds;
    private static double _seenAt;
    private static bool _isHeld;

    static Clock() => StaticState.OnReset(() => Use(SystemSeconds));

    /// <summary>1 during start-up, 2 in the first frame.</summary>
    public static int Frame { get; private set; } = 1;

    /// <summary>Frames that were drawn.</summary>
    public static int RenderedFrame { get; internal set; }

    public static float UnscaledDelta { get; private set; } = ShortestDelta;

    public static float Delta => UnscaledDelta * TimeScale;

    /// <summary>Seconds since the start, as of this frame.</summary>
    public static double UnscaledNow { get; private set; }

    public static float UnscaledTime => (float)UnscaledNow;

    /// <summary>Seconds since the start that ran at the time scale.</summary>
    public static double Now { get; private set; }

    /// <summary>Seconds since the start, read at this moment.</summary>
    public static double RealNow => _source();

    /// <summary>
    /// No frame came for a while, and what does not wait for frames, such as music, went on: the system kept the program's
    /// loop, or the machine slept.
    /// </summary>
    public static bool StoodStill { get; private set; }

    /// <summary>How fast scaled time runs; 0 stops it, and stops no step of the frame.</summary>
    public static float TimeScale { get; set; } = 1f;

    /// <summary>Puts another clock behind all times and starts over: tests set one that they drive.</summary>
    public static void Use(Func<double> secondsSinceStart)
    {
        _source = secondsSinceStart;
        Frame = 1;
        RenderedFrame = 0;
        UnscaledDelta = ShortestDelta;
        UnscaledNow = Now = _seenAt = secondsSinceStart();
        TimeScale = 1f;
        StoodStill = _isHeld = false;
    }

    /// <summary>
    /// The system keeps the loop: the next frame counts as late however soon it comes. Said by the window, and by tests in
    /// its place.
    /// </summary>
    public static void ReportHold() => _isHeld = true;

    /// <summary>After the events of the window, for some of them come back only when the player lets go.</summary>
    internal static void LookForStandstill()
    {
        var now = _source();
        StoodStill = _isHeld || now - _seenAt > LongestHitch;
        (_seenAt, _isHeld) = (now, false);
    }

    internal static void Advance()
    {
        var now = _source();
        var passed = Math.Max(now - UnscaledNow, 0.0);
        Frame++;
        UnscaledNow = now;
        Now += passed * TimeScale;
        UnscaledDelta = Numbers.Clamp((float)passed, ShortestDelta, LongestDelta);
    }

    private static double SystemSeconds() => Stopwatch.GetElapsedTime(Start).TotalSeconds;
}
