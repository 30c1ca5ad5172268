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

    private static readonly List<StretchSampler> Samplers = [];
    private static long _useCounter;

    static StretchApi() => StaticState.OnReset(DestroyStretchApi);

    public static void InitStretchApi(int numSamplers, int windowSize, int intervalSize)
    {
        DestroyStretchApi();
        for (var i = 0; i < numSamplers; i++) Samplers.Add(new StretchSampler(windowSize, intervalSize));
    }

    public static void DestroyStretchApi() => Samplers.Clear();

    /// <summary>Adds frames of a song to the output, stretched to its length, with a gain that moves from start to end.</summary>
    /// <param name="clipKey">Tells songs apart that play at the same time.</param>
    public static void StretchAudio(
        in SongView song, int clipKey, int inputSampleStart, int inputSampleCount, Span<float> output, float startV, float endV)
    {
        if (Samplers.Count == 0 || output.IsEmpty) return;
        var sampler = FindRunning(clipKey, inputSampleStart) ?? TakeOldest(clipKey);
        sampler.LastUse = ++_useCounter;
        sampler.AddTo(output, song, inputSampleStart, inputSampleCount, startV, endV);
        sampler.ExpectedInputStart = inputSampleStart + inputSampleCount;
    }

    private static StretchSampler? FindRunning(int clipKey, int start)
    {
        foreach (var sampler in Samplers)
            if (sampler.ClipKey == clipKey && Math.Abs(sampler.ExpectedInputStart - (long)start) <= Tolerance) return sampler;
        return null;
    }

    private static StretchSampler TakeOldest(int clipKey)
    {
        var oldest = Samplers[0];
        foreach (var sampler in Samplers)
            if (sampler.LastUse < oldest.LastUse) oldest = sampler;
        oldest.ClipKey = clipKey;
        oldest.Restart();
        return oldest;
    }
}
