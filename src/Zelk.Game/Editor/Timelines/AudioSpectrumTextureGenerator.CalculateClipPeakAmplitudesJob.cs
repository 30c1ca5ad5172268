namespace Zelk.Editor;

public sealed partial class AudioSpectrumTextureGenerator
{
    /// <summary>Works out the bars of one clip.</summary>
    public struct CalculateClipPeakAmplitudesJob : IParallelJob
    {
        public Mat4[] matrices;
        public AudioData audio;
        public double startTime, sampleDuration;

        public readonly void Run(int index)
        {
            var peaks = default(PeakAmplitudes);
            peaks.Add(audio, startTime + sampleDuration * index, sampleDuration);
            matrices[index] = peaks.ToBar(index);
        }
    }
}
