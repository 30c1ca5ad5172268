namespace Zelk.Editor;

/// <summary>The audio clip alone, played in its own time while its tempo is set.</summary>
public sealed partial class TrackEditorGUI
{
    private const float VolumeUnderMetronome = 0.6f;

    /// <summary>Longer than any click sounds, in seconds.</summary>
    private const double ClickIsRepeatedFor = 0.3;

    /// <param name="forcePlay">Plays from there; otherwise a clip that plays goes on, and one that doesn't stands still.</param>
    public void SetClipInfoTime(double clipTime, bool forcePlay)
    {
        if (_clipInfoEditorData.playbackHandle == null)
        {
            _clipInfoEditorData.playbackHandle = TrackPlaybackSystem.Instance?.CreatePlaybackHandle(FillClipFrameCallback);
            if (_clipInfoEditorData.playbackHandle is { } created) created.Volume = 1f;
        }
        if (_clipInfoEditorData.playbackHandle is not { } handle) return;
        handle.SetMusicPlaybackTime(clipTime);
        if (!forcePlay) return;
        handle.Pitch = frameInfo.basePitch;
        _clipInfoEditorData.shouldBePlaying = true;
        handle.SetIsMusicPlaying(true);
    }

    public void StopClipInfoPlaying()
    {
        _clipInfoEditorData.playbackHandle.SetIsMusicPlaying(false);
        _clipInfoEditorData.shouldBePlaying = false;
    }

    private void FillClipFrameCallback(IntRange playbackRange, List<TrackPlaybackHandle.FrameSample> samplesToOutput)
    {
        if (frameInfo.clipInfo.Alive() is { } clip) AddClipSound(clip, EnableClapNotes && Track.IsEditing, playbackRange, samplesToOutput);
    }

    /// <summary>What sounds in a range of output frames: the music, and under a metronome a click on every beat.</summary>
    public static void AddClipSound(
        ClipInfo clip, bool hasMetronome, IntRange playbackRange, List<TrackPlaybackHandle.FrameSample> samplesToOutput)
    {
        var volume = clip.VolumeMultiplier * (hasMetronome ? VolumeUnderMetronome : 1f);
        samplesToOutput.Add(new TrackPlaybackHandle.FrameSample
        {
            clip = clip.clipAssetReference,
            volume = new FloatRange(volume, volume),
            sampleRange = playbackRange,
        });
        if (!hasMetronome || SoundEffectAssets.Instance.Alive() is not { } sounds) return;

        const double frequency = TrackPlaybackSystem.OutputFrequency;
        var first = clip.Beats.GetBeatAtTime(playbackRange.min / frequency - ClickIsRepeatedFor).FloorToInt();
        var last = clip.Beats.GetBeatAtTime(playbackRange.max / frequency).CeilToInt();
        for (var beat = first; beat <= last; beat++)
        {
            var effect = StartsBar(clip, beat) ? sounds.metronomeStrong : sounds.metronomeWeak;
            if (effect.clips.GetFirstElementOrDefault() is not { } click) continue;
            var start = (clip.Beats.GetTimeAtBeat(beat) * frequency).RoundToInt();
            var range = IntRange.FromStartAndCount(start, click.Frames);
            if (!range.IntersectsWith(playbackRange)) continue;
            samplesToOutput.Add(new TrackPlaybackHandle.FrameSample
            {
                preloadedClip = click,
                volume = new FloatRange(1f, 1f),
                sampleRange = range,
            });
        }
    }

    private static bool StartsBar(ClipInfo clip, int beat) =>
        clip.TimeSignatureSegments.GetBarAtBeat(new Rational(beat)).FloorToInt() !=
        clip.TimeSignatureSegments.GetBarAtBeat(new Rational(beat - 1)).FloorToInt();

    /// <summary>Its playback, which outlives songs and modes.</summary>
    public struct ClipInfoEditorData
    {
        public bool shouldBePlaying;

        /// <summary>Made when it is first needed.</summary>
        public TrackPlaybackHandle? playbackHandle;

        public readonly bool isActuallyPlaying => shouldBePlaying && playbackHandle.IsMusicPlaying();

        /// <summary>In the clip.</summary>
        public readonly double GetCurrentTrackTime() => playbackHandle.GetCurrentTime();
    }
}
