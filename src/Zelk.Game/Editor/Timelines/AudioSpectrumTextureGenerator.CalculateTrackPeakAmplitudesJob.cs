using System.Runtime.InteropServices;

namespace Zelk.Editor;

public sealed partial class AudioSpectrumTextureGenerator
{
    /// <summary>Works out the bars of a track: what all its clips sound like together, with their fades.</summary>
    public struct CalculateTrackPeakAmplitudesJob : IParallelJob
    {
        public Mat4[] matrices;
        public List<ClipSection> clipSections;
        public List<AudioDataRange> audio;
        public double startTime, sampleDuration;

        public readonly void Run(int index)
        {
            var peaks = default(PeakAmplitudes);
            var start = startTime + sampleDuration * index;
            foreach (ref readonly var section in CollectionsMarshal.AsSpan(clipSections))
                if (section.clipIndex >= 0 && section.IsClipContainedInTimeRange(start, start + sampleDuration))
                    Add(section, start, ref peaks);
            matrices[index] = peaks.ToBar(index);
        }

        private readonly void Add(in ClipSection section, double start, ref PeakAmplitudes peaks)
        {
            var from = section.TrackTimeToClipTimeClamped(start);
            var to = section.TrackTimeToClipTimeClamped(start + sampleDuration);
            peaks.Add(FindAudio(section), from, sampleDuration, VolumeAt(section, from), VolumeAt(section, to));
        }

        private readonly AudioData FindAudio(in ClipSection section)
        {
            foreach (ref readonly var clip in CollectionsMarshal.AsSpan(audio))
                if (clip.TrackDataIndex == section.trackDataIndex && clip.ClipIndex == section.clipIndex) return clip.Audio;
            return default;
        }

        private static float VolumeAt(in ClipSection section, double clipTime) =>
            section.VolumeAtTrackTime(section.ClipTimeToTrackTime(clipTime));
    }
}
