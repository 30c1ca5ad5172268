namespace Zelk.Editor;

public sealed partial class AudioSpectrumTextureGenerator
{
    /// <summary>The loudest samples of a column's time: the first channel goes up from the middle, the second one down.</summary>
    public struct PeakAmplitudes
    {
        /// <summary>As many frames at least are looked at, however many a column stands for.</summary>
        private const int EnoughFrames = 50;

        public float up, down;

        /// <summary>Adds what a clip sounds like from a time on, while its volume goes from one value to another.</summary>
        public void Add(in AudioData audio, double clipTime, double duration, float startVolume = 1f, float endVolume = 1f)
        {
            var count = Math.Max(Numbers.RoundToInt(duration * audio.Frequency), 1);
            var first = (long)Numbers.FloorDivide(Numbers.RoundToInt(clipTime * audio.Frequency), count) * count;
            var stride = Math.Max(count / EnoughFrames, 1);
            var samples = audio.Data.AsSpan();
            var second = audio.Channels >= 2 ? 1 : 0;
            float peakUp = 0f, peakDown = 0f;
            for (var offset = 0; offset < count; offset += stride)
            {
                var at = (first + offset) * audio.Channels;
                if (at < 0) continue;
                if (at + second >= samples.Length) break;
                var volume = startVolume + (endVolume - startVolume) * ((float)offset / count);
                var (a, b) = (samples[(int)at] * volume, samples[(int)at + second] * volume);
                if (a > peakUp) peakUp = a;
                if (b > peakDown) peakDown = b;
            }
            up += peakUp;
            down += peakDown;
        }

        /// <summary>Where the bar of a column stands, for a quad from 0 to 1.</summary>
        public readonly Mat4 ToBar(int column)
        {
            const float half = TEXTURE_PIXEL_HEIGHT * 0.5f;
            var bar = Mat4.Identity;
            (bar.m03, bar.m13, bar.m11) = (column, half - half * down, half * (up + down));
            return bar;
        }
    }
}
