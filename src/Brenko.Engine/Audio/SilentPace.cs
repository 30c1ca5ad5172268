namespace Brenko.Engine;

/// <summary>How much a loudspeaker would have played by now: the clock of every song goes right without one too.</summary>
public struct SilentPace
{
    /// <summary>Whoever slept longer goes on from here, instead of catching up.</summary>
    private const double LongestGap = 1.0;

    private double? _playedUntil;

    /// <summary>The frames that are due since the last call.</summary>
    public int Advance(double now)
    {
        if (_playedUntil is not { } until || now - until > LongestGap) until = now;
        var frames = (int)((now - until) * AudioOutput.SampleRate);
        _playedUntil = until + frames / (double)AudioOutput.SampleRate;
        return frames;
    }
}
