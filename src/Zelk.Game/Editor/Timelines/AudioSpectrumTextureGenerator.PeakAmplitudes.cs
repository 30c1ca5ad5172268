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
            var samples = audio.Data.AsSpan();
            if (samples.IsEmpty) return;
            var count = Math.Max((duration * audio.Frequency).RoundToInt(), 1);
            var stride = Math.Max(count / EnoughFrames, 1);
            var first = ((long)(clipTime * audio.Frequency).RoundToInt()).RoundedFloor(count);
            // What lies outside of the audio is silent.
            var until = (int)Math.Min(count, samples.Length / audio.Channels - first);
            var offset = first >= 0 ? 0 : (int)Math.Min((-first + stride - 1) / stride * stride, count);

            var (volume, louder) = (startVolume + (endVolume - startVolume) * offset / count, (endVolume - startVolume) * stride / count);
            var (at, step, second) = ((int)((first + offset) * audio.Channels), stride * audio.Channels, audio.Channels >= 2 ? 1 : 0);
            float peakUp = 0f, peakDown = 0f;
            for (; offset < until; offset += stride, at += step, volume += louder)
            {
                var (a, b) = (samples[at] * volume, samples[at + second] * volume);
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
