/*
 * Fills the list of samples that the music engine takes for a stretch of output. FillFrameCallback
 * turns the stretch into seconds, lets AddNoteSounds put in hits or claps, then calls AddMusic for
 * the clip sections that overlap it. The practice fade applies to the music alone. Between chunks
 * the decision whether a note sounds is kept in its state as isHeard.
 */
namespace Zelk.Gameplay;

/// <summary>What sounds when. The music engine asks well ahead of time, chunk by chunk.</summary>
public sealed partial class PlayState
{
    /// <summary>
    /// Serves twice: it lowers the music while claps are on, and it is the volume of the claps
    /// themselves before they are doubled.
    /// </summary>
    private const float VolumeUnderClaps = 0.6f;

    /// <summary>The engine may take a note's sound with a later chunk than the one in which it lies.</summary>
    private static readonly TrackTick NoteIsRepeatedFor = TrackTick.FromMilliseconds(300);

    private void FillFrameCallback(IntRange playbackRange, List<TrackPlaybackHandle.FrameSample> samplesToOutput)
    {
        // The range counts output samples, so dividing by the output frequency gives seconds of
        // track time.
        if (TrackData is not { } track) return;
        var from = playbackRange.min / (double)TrackPlaybackSystem.OutputFrequency;
        var to = playbackRange.max / (double)TrackPlaybackSystem.OutputFrequency;
        var hasClaps = track.EditorClapNotesEnabled;
        if (Track.IsEditing ? hasClaps : this.AllowNoteTicks()) AddNoteSounds(from, to, hasClaps, samplesToOutput);

        // Here min and max mean the start and the end of the chunk, not the lower and the higher
        // value. While the music fades out, min is the larger.
        var fade = new FloatRange(GetPracticeFade(from.ToTrackTick()), GetPracticeFade(to.ToTrackTick()));
        if (hasClaps) fade = new FloatRange(fade.min * VolumeUnderClaps, fade.max * VolumeUnderClaps);
        foreach (var section in track.ClipSections)
            if (section.StartTrackTime <= to && section.EndTrackTime >= from)
                AddMusic(track, section, from, to, fade, samplesToOutput);
    }

    private void AddNoteSounds(
        double from, double to, bool hasClaps, List<TrackPlaybackHandle.FrameSample> samplesToOutput)
    {
        if (NoteData is not { } noteData || SoundEffectAssets.Instance.Alive() is not { } sounds) return;
        var start = from.ToTrackTick();
        // Reaches 300 ms back, so that notes of earlier chunks are offered again. For a chunk from
        // 10.0 s to 10.1 s it runs from 9.7 s to 10.1 s.
        var range = new TrackTickRange(start - NoteIsRepeatedFor, to.ToTrackTick());
        foreach (var i in noteData.GetNoteRangeForTickRangeInclusive(range))
        {
            var tick = noteData.GetNote(i).tick;
            if (tick <= range.min || tick > range.max) continue;
            ref var state = ref ScoreState.GetNoteState(i);
            // Only a note within the chunk itself is decided on. One from the 300 ms before keeps
            // its earlier answer, so a note invalidated meanwhile does not change halfway through
            // its repeats.
            if (tick >= start) state.isHeard = !ShouldDisplayAsInvalidated(i);
            if (!state.isHeard) continue;
            var type = NoteSoundPlayer.GetNoteSoundTypeForNote(i, this, noteData);
            var effect = NoteSoundPlayer.GetSoundEffectForNoteSoundType(type, sounds);
            // The note's index picks the clip, which varies the sound from note to note. A note
            // whose type has no clip stays silent even when claps would replace it.
            if (effect.clips.GetWrappedElementOrDefault(i) is not { } clip) continue;
            var volume = effect.volume;
            if (hasClaps)
            {
                if (sounds.clapNote.clips.GetFirstElementOrDefault() is not { } clap) continue;
                (clip, volume) = (clap, VolumeUnderClaps);
            }
            // The product of tick and frequency is taken as a long, before the division, so that
            // it neither overflows an int nor loses the fraction of a second.
            samplesToOutput.Add(new TrackPlaybackHandle.FrameSample
            {
                preloadedClip = clip,
                volume = new FloatRange(volume * 2f, volume * 2f),
                sampleRange = new IntRange(
                    (int)((long)tick * TrackPlaybackSystem.OutputFrequency / Note.TicksPerSecond)),
            });
        }
    }

    private static void AddMusic(
        PlayableTrackData track, in ClipSection section, double from, double to, FloatRange fade,
        List<TrackPlaybackHandle.FrameSample> samplesToOutput)
    {
        // A clip that is not loaded yet adds nothing to this chunk.
        if (!track.GetClipInfoForClipSection(section).TryGetLoadedAsset(out var clip)) return;
        var volume = new FloatRange(
            section.VolumeAtTrackTime(from) * fade.min * clip.VolumeMultiplier,
            section.VolumeAtTrackTime(to) * fade.max * clip.VolumeMultiplier);
        var samples = new IntRange(
            PlayStateExtensions.ToAudioSample(TrackTimeToClipTime(track, clip, section, from)),
            PlayStateExtensions.ToAudioSample(TrackTimeToClipTime(track, clip, section, to)));
        // Dropped when silent at both ends, or when neither end lies past the clip's beginning. A
        // chunk with just one such end is kept, since part of it may sound.
        if ((volume.min <= 0f && volume.max <= 0f) || (samples.min <= 0 && samples.max <= 0)) return;
        samplesToOutput.Add(new TrackPlaybackHandle.FrameSample
        {
            clip = clip.clipAssetReference,
            volume = volume,
            sampleRange = samples,
        });
    }

    /// <summary>Beat by beat: a clip with a tempo of its own still fits the track.</summary>
    private static double TrackTimeToClipTime(
        PlayableTrackData track, ClipInfo clip, in ClipSection section, double time)
    {
        // If the section starts at track beat 16 and clip beat 0, track beat 18 is clip beat 2,
        // which lies at 1 s in a clip of 120 beats a minute.
        var trackBeat = track.TimeSignatureSegments.GetBeatAtBar(section.startingTrackBar);
        var clipBeat = clip.TimeSignatureSegments.GetBeatAtBar(section.startingClipBar);
        return clip.Beats.GetTimeAtBeat(clipBeat + track.GetBeatAtTime(time) - trackBeat);
    }

    /// <summary>In practice the music comes in before the part that is played and goes after it.</summary>
    private float GetPracticeFade(TrackTick tick)
    {
        if (!IsInPracticeMode) return 1f;
        var quiet = TrackTick.FromMilliseconds(100);
        var loud = TrackTick.FromMilliseconds(600);
        var volume = 1f;
        // With a start at 10 s and an offset of 2 s, the music rises from 8.1 s to 8.6 s. With an
        // end at 20 s it falls from 21.4 s to 21.9 s. A bound that is null or 0 causes no fade on
        // its side.
        if (dontDrawNotesBeforeTick is { } start && start > 0)
            volume = tick.LinearMap(start - PracticeStartOffset + quiet, start - PracticeStartOffset + loud);
        if (dontDrawNotesBeyondTick is { } end && end > 0)
            volume *= 1f - tick.LinearMap(end + PracticeStartOffset - loud, end + PracticeStartOffset - quiet);
        return volume;
    }
}
