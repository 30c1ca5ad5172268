/*
 * Supplies the menu music to its playback handle, which gets FillFrames as a callback. Each call
 * lays repetitions of the current piece end to end on the output's time line and adds those heard
 * in the range, so neighbours overlap while they fade.
 */
namespace Zelk.Playback;

public sealed partial class SharedMenuMusic
{
    [NotStored] private AudioClipAssetReference? _musicAudioReference, _failedAudioReference;

    /// <summary>A clip, and which part of it repeats.</summary>
    private readonly record struct Piece(AudioClipAssetReference Clip, float Bpm, int Beats, float Gain);

    private Piece Current => _useFailedMusic
        ? new Piece(_failedAudioReference ??= new AudioClipAssetReference { Guid = failedMusicId },
            failedMusicBpm, failedMusicBeatCount, AudioUtils.DecibelToLinear(failedDecibel))
        : new Piece(_musicAudioReference ??= new AudioClipAssetReference { Guid = menuMusicId },
            menuMusicBpm, repeatBeats, AudioUtils.DecibelToLinear(menuDecibel));

    /// <summary>The repetitions that sound in a range of output frames, with their gain at both ends.</summary>
    public void FillFrames(IntRange playbackRange, List<TrackPlaybackHandle.FrameSample> samples)
    {
        var piece = Current;
        var beat = (60.0 / piece.Bpm * TrackPlaybackSystem.OutputFrequency).RoundToInt();
        var fade = (fadeRange * beat).RoundToInt();
        // A multiple of the rounded beat, so repetitions and loopBeat stay on the same grid.
        var length = piece.Beats * beat;
        if (length <= 0) return;
        // One more on each side catches neighbours that still fade, and negative frames, whose
        // division rounds towards zero. With a length of 1000, 2300 to 2400 tries repetitions 1 to
        // 3.
        for (var i = playbackRange.min / length - 1; i < playbackRange.max / length + 2; i++)
        {
            var repetition = IntRange.FromStartAndCount(i * length, length);
            // Here min and max are the gains at the range's start and end, not the smaller and the
            // larger.
            var gain = new FloatRange(
                GetGain(repetition, playbackRange.min, fade, isAfter: false), GetGain(repetition, playbackRange.max, fade, isAfter: true));
            if (gain is { min: < Silent, max: < Silent }) continue;
            samples.Add(new TrackPlaybackHandle.FrameSample
            {
                clip = piece.Clip,
                volume = new FloatRange(gain.min * piece.Gain, gain.max * piece.Gain),
                sampleRange = playbackRange - repetition.min + loopBeat * beat,
            });
        }
    }

    /// <summary>Without a fade a repetition is there or not; where one ends, the next has begun.</summary>
    private float GetGain(IntRange repetition, int frame, int fade, bool isAfter)
    {
        if (fade <= 0)
            return (isAfter ? frame > repetition.min && frame <= repetition.max : frame >= repetition.min && frame < repetition.max) ? 1f : 0f;
        // With offsets of 0, a fade of 100 and a repetition ending at 1000, frame 1050 gives it
        // 0.5 and the next one 0.5.
        var fadeIn = (frame - repetition.min) / (float)fade + fadeRangeOffset.min;
        var fadeOut = 1f - (frame - repetition.max) / (float)fade + fadeRangeOffset.max;
        return fadeIn.Clamp01() * fadeOut.Clamp01();
    }
}
