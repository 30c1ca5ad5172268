using System.Runtime.CompilerServices;

namespace GameSystems.TrackPlayback;

internal sealed partial class StretchSampler
{
    private const float Tiny = 1e-15f;

    private uint _random = 1;

    private int LongStep => _transform.Size / _interval;

    /// <summary>
    /// Finds the phases of the output. In time, a band goes on turning as it did in the song; across bands, neighbours
    /// keep the distance that lets an attack stay an attack. The stronger a band, the more it decides for those beside it.
    /// </summary>
    /// <param name="stretch">How much longer the output is than the song.</param>
    private void TurnBands(float stretch)
    {
        stretch = stretch.Clamp(0.5f, _interval);
        foreach (var channel in _channels) Predict(channel, stretch);
        for (var band = 0; band < _transform.Bands; band++)
        {
            var (lead, other) = _channels[0].Energy[band] >= _channels[1].Energy[band]
                ? (_channels[0], _channels[1])
                : (_channels[1], _channels[0]);
            var output = lead.Output[band] = Strengthen(PhaseFromNeighbours(lead, band), lead, band);
            other.Output[band] = Strengthen(output * (other.Input[band] * lead.Input[band].Conjugate), other, band);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Predict(StretchChannel channel, float stretch)
    {
        var longStep = LongStep;
        for (var band = 0; band < channel.Input.Length; band++)
        {
            var input = channel.Input[band];
            var energy = input.Energy;
            var turned = channel.Output[band] * (input * channel.EarlierInput[band].Conjugate);
            channel.Output[band] = turned * (1f / (Math.Max(channel.Energy[band], energy) + Tiny));
            channel.Energy[band] = energy;

            var distance = stretch > 2f ? MathUtils.LerpUnclamped(4f - stretch, stretch, NextRandom()) : stretch;
            if (band > 0) channel.ShortTwist[band] = input * At(channel.Input, band - distance).Conjugate;
            if (band >= longStep)
                channel.LongTwist[band] = input * At(channel.Input, band - longStep * distance).Conjugate;
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Phasor PhaseFromNeighbours(StretchChannel channel, int band)
    {
        var output = channel.Output;
        var longStep = LongStep;
        var phase = default(Phasor);
        if (band > 0) phase += output[band - 1] * channel.ShortTwist[band];
        if (band >= longStep) phase += output[band - longStep] * channel.LongTwist[band];
        if (band < output.Length - 1) phase += output[band + 1] * channel.ShortTwist[band + 1].Conjugate;
        if (band < output.Length - longStep)
            phase += output[band + longStep] * channel.LongTwist[band + longStep].Conjugate;
        return phase;
    }

    /// <summary>The phase as it is, with the strength that the band has in the song.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Phasor Strengthen(Phasor phase, StretchChannel channel, int band)
    {
        var strength = phase.Energy;
        if (strength <= Tiny)
        {
            phase = channel.Input[band];
            strength = phase.Energy + Tiny;
        }
        return phase * MathF.Sqrt(channel.Energy[band] / strength);
    }

    /// <summary>Between two bands; nothing outside them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Phasor At(Phasor[] bands, float position)
    {
        var below = (int)MathF.Floor(position);
        var low = (uint)below < (uint)bands.Length ? bands[below] : default;
        var high = (uint)(below + 1) < (uint)bands.Length ? bands[below + 1] : default;
        return low + (high - low) * (position - below);
    }

    /// <summary>From 0 to below 1.</summary>
    private float NextRandom()
    {
        _random = (uint)(_random * 48_271UL % 2_147_483_647);
        return (_random - 1) / 2_147_483_648f;
    }
}
