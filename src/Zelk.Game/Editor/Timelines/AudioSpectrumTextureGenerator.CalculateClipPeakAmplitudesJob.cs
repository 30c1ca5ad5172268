namespace Zelk.Editor;

public sealed partial class AudioSpectrumTextureGenerator
{
    /// <summary>Works out how loud one clip is.</summary>
    public struct CalculateClipPeakAmplitudesJob : IParallelJob
    {
        public PeakAmplitudes[] peaks;

        /// <summary>Of the columns to work out, on the picture.</summary>
        public int firstIndex;
        public AudioData audio;
        public double startTime, sampleDuration;

        public readonly void Run(int index)
        {
            index += firstIndex;
            var column = default(PeakAmplitudes);
            column.Add(audio, startTime + sampleDuration * index, sampleDuration);
            peaks[index] = column;
        }
    }
}
