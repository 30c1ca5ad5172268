namespace GameSystems.TrackPlayback;

/// <summary>One channel of a stretched song: its bands in the window at hand, and the sound put together so far.</summary>
internal sealed class StretchChannel(int bands)
{
    public readonly Phasor[] Input = new Phasor[bands];

    /// <summary>The same bands one interval earlier in the song.</summary>
    public readonly Phasor[] EarlierInput = new Phasor[bands];

    public readonly Phasor[] Output = new Phasor[bands];

    /// <summary>How far apart neighbouring bands belong in the output.</summary>
    public readonly Phasor[] ShortTwist = new Phasor[bands], LongTwist = new Phasor[bands];

    public readonly float[] Energy = new float[bands];

    public float[] Sound = [];

    public void Clear()
    {
        Array.Clear(Output);
        Array.Clear(Energy);
        Array.Clear(Sound);
    }
}
