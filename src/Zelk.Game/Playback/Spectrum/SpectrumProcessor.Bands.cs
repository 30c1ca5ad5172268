namespace Zelk.Playback;

public sealed partial class SpectrumProcessor
{
    /// <summary>One channel, and how loud it has been lately in each part of the spectrum.</summary>
    private sealed class Bands
    {
        private const int PeakSegments = 8;
        private const int SamplesPerPeak = FftWidth / PeakSegments;
        private const float MinObservable = 0.008f;
        private const float Keep = 0.9f;

        public readonly float[] Smoothed = new float[FftWidth];

        private readonly float[] _peaks = new float[PeakSegments];
        private double? _lastRequested, _firstRequested;

        public void Fetch(TrackPlaybackHandle? source, int channel) =>
            source.GetFftForChannel(channel, Smoothed, ref _lastRequested, ref _firstRequested);

        /// <summary>
        /// Each part has a level of its own, but a quiet one beside a loud one stays quieter. Reciprocals are eased, not
        /// levels: so the level rises fast and falls slowly.
        /// </summary>
        public void FollowPeaks(float deltaTime)
        {
            Span<float> quietness = stackalloc float[PeakSegments];
            var loudest = MinObservable;
            for (var segment = 0; segment < PeakSegments; segment++)
            {
                var peak = MinObservable;
                for (var i = 0; i < SamplesPerPeak; i++)
                    peak = Math.Max(peak, Smoothed[segment * SamplesPerPeak + i].FiniteOrZero());
                quietness[segment] = 1f / peak;
                loudest = Math.Max(loudest, peak);
            }
            var keep = MathF.Pow(Keep, deltaTime * 60f);
            for (var segment = 0; segment < PeakSegments; segment++)
            {
                var own = quietness[segment];
                var local = Math.Min(own, (own + quietness[Math.Max(segment - 1, 0)]) / 2f);
                var above = quietness[Math.Min(segment + 1, PeakSegments - 1)];
                local = Math.Min(local, (local + above) / 2f);
                var target = 1f / loudest + (local - 1f / loudest) * 0.75f;
                var old = 1f / Math.Max(_peaks[segment], MinObservable);
                _peaks[segment] = 1f / (target + (old - target) * keep);
            }
        }

        /// <summary>From 0 to 1, against the levels of its part and the next; the last part fades out.</summary>
        public float GetLevel(int i)
        {
            var segment = i / SamplesPerPeak;
            var gain = 1f / _peaks[segment];
            var next = segment + 1 < PeakSegments ? 1f / _peaks[segment + 1] : 0f;
            gain += i % SamplesPerPeak / (float)SamplesPerPeak * (next - gain);
            return (gain * Smoothed[i].FiniteOrZero()).Clamp01();
        }
    }
}
