namespace GameSystems.TrackPlayback;

/// <summary>
/// How a sampler stood between two requests. Music that was asked for far ahead is sometimes asked for again, and then
/// goes on from here as if nothing had happened.
/// </summary>
internal sealed class StretchMoment(int channels, int bands, int windowSize)
{
    private readonly ChannelMoment[] _channels =
        [.. Enumerable.Range(0, channels).Select(_ => new ChannelMoment(bands, windowSize))];

    public int? ClipKey { get; private set; }

    /// <summary>Where the song goes on.</summary>
    public int InputStart { get; private set; }

    public int NextWindow { get; private set; }

    public long? LastPiece { get; private set; }

    public void Keep(StretchSampler sampler, int nextWindow, long? lastPiece, StretchChannel[] channels)
    {
        (ClipKey, InputStart, NextWindow, LastPiece) =
            (sampler.ClipKey, sampler.ExpectedInputStart, nextWindow, lastPiece);
        for (var c = 0; c < _channels.Length; c++) _channels[c].CopyFrom(channels[c]);
    }

    public void GiveBack(StretchChannel[] channels)
    {
        for (var c = 0; c < _channels.Length; c++) _channels[c].CopyTo(channels[c]);
    }

    private sealed class ChannelMoment(int bands, int windowSize)
    {
        private readonly Phasor[] _input = new Phasor[bands], _earlierInput = new Phasor[bands];
        private readonly Phasor[] _output = new Phasor[bands];
        private readonly float[] _energy = new float[bands];

        /// <summary>What the last windows have laid down for the next request.</summary>
        private readonly float[] _tail = new float[windowSize];

        public void CopyFrom(StretchChannel channel)
        {
            channel.Input.CopyTo(_input, 0);
            channel.EarlierInput.CopyTo(_earlierInput, 0);
            channel.Output.CopyTo(_output, 0);
            channel.Energy.CopyTo(_energy, 0);
            channel.Sound.AsSpan(windowSize, windowSize).CopyTo(_tail);
        }

        public void CopyTo(StretchChannel channel)
        {
            _input.CopyTo(channel.Input, 0);
            _earlierInput.CopyTo(channel.EarlierInput, 0);
            _output.CopyTo(channel.Output, 0);
            _energy.CopyTo(channel.Energy, 0);
            _tail.CopyTo(channel.Sound.AsSpan(windowSize));
        }
    }
}
