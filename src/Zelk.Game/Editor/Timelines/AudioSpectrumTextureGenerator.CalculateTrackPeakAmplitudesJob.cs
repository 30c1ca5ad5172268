/*
 * Works out the columns of a loudness picture, one for each call of Run, from the sections of a
 * track. Run goes through the sections in the column's stretch of time, and Add turns that stretch
 * into clip time, finds the audio and adds it with its volume at both ends. Calls can run side by
 * side because each writes only its own element of peaks; the lists must not change meanwhile.
 */
using System.Runtime.InteropServices;

namespace Zelk.Editor;

public sealed partial class AudioSpectrumTextureGenerator
{
    /// <summary>Works out how loud a track is: all its clips together, with their fades.</summary>
    public struct CalculateTrackPeakAmplitudesJob : IParallelJob
    {
        public PeakAmplitudes[] peaks;

        /// <summary>Of the columns to work out, on the picture.</summary>
        public int firstIndex;
        public List<ClipSection> clipSections;
        public List<AudioDataRange> audio;
        public double startTime, sampleDuration;

        public readonly void Run(int index)
        {
            // Counts from the first column wanted: with firstIndex 100, Run(3) works out column
            // 103, starting at startTime plus 103 times sampleDuration, and writes peaks[103].
            index += firstIndex;
            var column = default(PeakAmplitudes);
            var start = startTime + sampleDuration * index;
            foreach (ref readonly var section in CollectionsMarshal.AsSpan(clipSections))
                if (section.clipIndex >= 0 && section.IsClipContainedInTimeRange(start, start + sampleDuration))
                    Add(section, start, ref column);
            peaks[index] = column;
        }

        private readonly void Add(in ClipSection section, double start, ref PeakAmplitudes column)
        {
            // The volumes are taken at these clamped times, not at the column's own ends.
            var from = section.TrackTimeToClipTimeClamped(start);
            var to = section.TrackTimeToClipTimeClamped(start + sampleDuration);
            column.Add(FindAudio(section), from, sampleDuration, VolumeAt(section, from), VolumeAt(section, to));
        }

        /// <summary>
        /// Both indices must match, as clips of different track data can share a clip index.
        /// Without a match the default is passed on.
        /// </summary>
        private readonly AudioData FindAudio(in ClipSection section)
        {
            foreach (ref readonly var clip in CollectionsMarshal.AsSpan(audio))
                if (clip.TrackDataIndex == section.trackDataIndex && clip.ClipIndex == section.clipIndex) return clip.Audio;
            return default;
        }

        /// <summary>
        /// The volume is asked for in track time, so the clip time is turned back first.
        /// </summary>
        private static float VolumeAt(in ClipSection section, double clipTime) =>
            section.VolumeAtTrackTime(section.ClipTimeToTrackTime(clipTime));
    }
}
