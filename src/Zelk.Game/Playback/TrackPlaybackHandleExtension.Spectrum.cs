namespace GameSystems.TrackPlayback;

public static partial class TrackPlaybackHandleExtension
{
    private const float SlowDecay = 0.9f;
    private const float FastDecay = 0.5f;
    private const float DecaysPerSecond = 60f;

    // Longer without a request, or a jump as long, and the spectrum fades in again.
    private const float LongestPause = 1f;

    /// <summary>
    /// The spectrum of what is heard now, drawn towards it from what the destination holds: it falls slowly, rises faster,
    /// and fades in over the first second.
    /// </summary>
    /// <param name="lastRequested">Kept by the caller from one request to the next, as is the other.</param>
    public static void GetFftForChannel(
        this TrackPlaybackHandle? handle, int channel, Span<float> destination,
        ref double? lastRequested, ref double? firstRequested)
    {
        var time = handle.GetCurrentTime();
        if (handle == null || time <= 0.0)
        {
            if (handle != null) lastRequested = null;
            destination.Clear();
            return;
        }

        var passed = (float)Math.Abs(time - (lastRequested ?? time + 100.0));
        if (passed > LongestPause || lastRequested == null || firstRequested == null || time < firstRequested)
            firstRequested = time;
        lastRequested = time;
        var fade = (float)(time - firstRequested.Value).Clamp01();
        var slow = MathF.Pow(SlowDecay, passed * DecaysPerSecond);
        var fast = MathF.Pow(FastDecay, passed * DecaysPerSecond);
        var rising = slow + (fast - slow) * fade;

        var frame = (long)(time * TrackPlaybackSystem.OutputFrequency);
        var here = handle.OutputStream.GetFftAtSample(frame, channel);
        var next = handle.OutputStream.GetFftAtSample(frame + TrackPlaybackSystem.FftWidth, channel);
        var part = frame % TrackPlaybackSystem.FftWidth / (float)TrackPlaybackSystem.FftWidth;
        for (var i = 0; i < destination.Length; i++)
        {
            float a = here[i].FiniteOrZero(), b = next[i].FiniteOrZero();
            var target = fade * (a + (b - a) * part).Clamp01();
            destination[i] = target + (destination[i] > target ? slow : rising) * (destination[i] - target);
        }
    }
}
