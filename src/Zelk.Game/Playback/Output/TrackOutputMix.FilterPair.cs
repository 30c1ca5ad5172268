/*
 * Filters stereo frames by a recursion that remembers one input and one output per channel. For
 * each block, the output sets the coefficients from a cut-off, runs every frame through, then
 * settles the memory once. Setting a cut-off leaves that memory alone, so it can change between
 * blocks while the sound goes on.
 */
using System.Runtime.CompilerServices;

namespace GameSystems.TrackPlayback;

public sealed partial class TrackOutputMix
{
    private const int MinCutoff = 11;
    private const int MaxCutoff = 19_999;

    /// <summary>A first-order filter for left and right, each with a memory of its own.</summary>
    private struct FilterPair
    {
        private const float TwoPi = 6.2831855f;
        private const float Inaudible = 1e-15f;

        private float _a0, _a1, _b1;
        private Vector2 _lastInput, _lastOutput;

        public void SetLowPass(int cutoff, int sampleRate)
        {
            var gamma = Gamma(cutoff, sampleRate);
            // At 12000 Hz of 48000, gamma is about 0, and each output is the mean of this input
            // and the last.
            _a0 = _a1 = (1f - gamma) / 2f;
            _b1 = -gamma;
        }

        public void SetHighPass(int cutoff, int sampleRate)
        {
            var gamma = Gamma(cutoff, sampleRate);
            _a0 = (1f + gamma) / 2f;
            // Opposite weights cancel out while the input stays constant, so that a steady level
            // dies away.
            _a1 = -_a0;
            _b1 = -gamma;
        }

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public Vector2 Run(Vector2 input)
        {
            var output = _a0 * input + _a1 * _lastInput - _b1 * _lastOutput;
            _lastInput = input;
            _lastOutput = output;
            return output;
        }

        public void Clear() => _lastInput = _lastOutput = default;

        /// <summary>What dies away in silence ends as numbers so small that the processor takes long over them.</summary>
        public void Settle()
        {
            if (Math.Abs(_lastOutput.X) < Inaudible) _lastOutput.X = 0f;
            if (Math.Abs(_lastOutput.Y) < Inaudible) _lastOutput.Y = 0f;
        }

        private static float Gamma(int cutoff, int sampleRate)
        {
            // A cut-off of 0 comes here too, when no filter is wanted, and counts as 11.
            var theta = TwoPi * cutoff.Clamp(MinCutoff, MaxCutoff) / sampleRate;
            return MathF.Cos(theta) / (1f + MathF.Sin(theta));
        }
    }
}
