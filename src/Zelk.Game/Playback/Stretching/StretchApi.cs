namespace GameSystems.TrackPlayback;

/// <summary>
/// Plays songs faster or slower without changing their pitch. Each song that runs on keeps a sampler of its own; a new
/// one takes the sampler that was idle longest. One thread at a time.
/// </summary>
public static class StretchApi
{
    public const int WindowSize = 4096;
    public const int IntervalSize = 1024;

    private const int Tolerance = 3;

    /// <summary>Enough for two songs that are asked for as far ahead as it goes at normal pitch.</summary>
    private const int MomentsKept = 48;

    private static readonly List<StretchSampler> Samplers = [];
    private static readonly StretchMoment?[] Moments = new StretchMoment?[MomentsKept];
    private static BandTransform? _transform;
    private static int _mostSamplers, _interval;
    private static long _useCounter, _usesBefore;

    static StretchApi() => StaticState.OnReset(DestroyStretchApi);

    /// <summary>A sampler is made when a song first needs it: most players never slow one down.</summary>
    public static void InitStretchApi(int numSamplers, int windowSize, int intervalSize)
    {
        DestroyStretchApi();
        _transform = new BandTransform(windowSize, intervalSize);
        (_mostSamplers, _interval) = (numSamplers, intervalSize);
    }

    public static void DestroyStretchApi()
    {
        Samplers.Clear();
        Array.Clear(Moments);
        _mostSamplers = 0;
    }

    /// <summary>Gives up what no song has needed since the last call. No job may run meanwhile.</summary>
    public static void ForgetUnused()
    {
        if (_useCounter == _usesBefore)
        {
            Samplers.Clear();
            Array.Clear(Moments);
        }
        _usesBefore = _useCounter;
    }

    /// <summary>Adds frames of a song to the output, stretched to its length, with a gain that moves from start to end.</summary>
    /// <param name="clipKey">Tells songs apart that play at the same time.</param>
    public static void StretchAudio(
        in SongView song, int clipKey, int inputSampleStart, int inputSampleCount, Span<float> output, float startV, float endV)
    {
        if (_mostSamplers == 0 || output.IsEmpty) return;
        var sampler = FindRunning(clipKey, inputSampleStart) ?? TakeOldest(clipKey, inputSampleStart);
        sampler.LastUse = ++_useCounter;
        sampler.AddTo(output, song, inputSampleStart, inputSampleCount, startV, endV);
        sampler.ExpectedInputStart = inputSampleStart + inputSampleCount;
        sampler.KeepIn(ref Moments[_useCounter % MomentsKept]);
    }

    private static StretchSampler? FindRunning(int clipKey, int start)
    {
        foreach (var sampler in Samplers)
            if (sampler.ClipKey == clipKey && Math.Abs(sampler.ExpectedInputStart - (long)start) <= Tolerance) return sampler;
        return null;
    }

    /// <summary>
    /// Where the song was here before, it goes on with the same phases: others would make a step, which clicks.
    /// </summary>
    private static StretchSampler TakeOldest(int clipKey, int start)
    {
        if (Samplers.Count < _mostSamplers) Samplers.Add(new StretchSampler(_transform!, _interval));
        var oldest = Samplers[^1];
        foreach (var sampler in Samplers)
            if (sampler.LastUse < oldest.LastUse) oldest = sampler;
        oldest.ClipKey = clipKey;
        if (FindMoment(clipKey, start) is { } moment) oldest.ContinueFrom(moment);
        else oldest.Restart();
        return oldest;
    }

    /// <summary>The latest one at which the song went on from there.</summary>
    private static StretchMoment? FindMoment(int clipKey, int start)
    {
        for (var use = _useCounter; use > _useCounter - MomentsKept && use > 0; use--)
            if (Moments[use % MomentsKept] is { } moment && moment.ClipKey == clipKey &&
                Math.Abs(moment.InputStart - (long)start) <= Tolerance) return moment;
        return null;
    }
}
