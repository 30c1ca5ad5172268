namespace Zelk.Gameplay;

/// <summary>What a play says beside its music.</summary>
public sealed partial class PlayState
{
    /// <summary>From the first stroke of the countdown to the beat on which the play begins.</summary>
    private const int CountedBeats = 4;

    /// <summary>In a voice's sound the word's vowel begins after so many seconds: it belongs on the beat.</summary>
    private const double VowelAt = 0.2;

    /// <summary>Nothing of a word is heard before. By then the one before it has to end: fast songs leave little time.</summary>
    private const double HeardFrom = 0.1;

    /// <summary>
    /// A word goes to the sound so long before it begins, in seconds, and is played there on time, even when the first frames
    /// of a play take long.
    /// </summary>
    private const double HandedOverBefore = 1.0;

    /// <summary>A word that would come later than this many seconds is left out: it would count wrong.</summary>
    private const double Latest = 0.05;

    /// <summary>Slower than this, the music of a lesson has stopped for good.</summary>
    private const float Waiting = 0.01f;

    private AudioSource? _slideSound, _word;
    private bool _wasWaiting;

    /// <summary>The last beat whose word was handed over, in seconds; nothing after a jump.</summary>
    private double? _countedUntil;

    /// <summary>The first player counts for all. A lesson waits anyway.</summary>
    public bool IsCountedIn => playerIndex == 0 && !IsPreview && TrackData?.TrackType != TrackType.Tutorial;

    /// <summary>By ear, with strokes before. Whoever is measured by eye hears nothing: they could tap to it.</summary>
    private bool IsMeasuring => this.ShouldRenderWheelOnly() && AllowUserControl;

    private void UpdateSounds()
    {
        if (SoundEffectAssets.Instance.Alive() is not { } sounds) return;
        CountIn(sounds);
        var isHeld = activeStates.redFreestyle || activeStates.blueFreestyle;
        sounds.slideLoopingSoundEffect.StartOrStopLooping(ref _slideSound, isHeld && this.AllowNoteTicks());
        if (Utils.UpdateValue(ref _wasWaiting, IsTeaching && pitchScale < Waiting) && _wasWaiting) sounds.tutorialEncouragement.Play();
    }

    private void StopSounds()
    {
        if (_slideSound != null) SoundEffectPlayer.Instance.StopLooping(ref _slideSound);
        StopCounting();
    }

    private void CountIn(SoundEffectAssets sounds)
    {
        if (!(IsCountedIn || IsMeasuring) || PlaybackHandle is not { } music) return;
        // In a headset the song may stand without a pause, until there are hands.
        if (!music.IsMusicPlaying() || music.Pitch.Equals(0.0) || Track.IsEditing)
        {
            StopCounting();
            return;
        }
        var end = TrackData!.GetNextSongSection(0).countdownFinishTime;
        if (currentTrackTime > end) return;
        for (var left = CountedBeats; left >= 0; left--)
        {
            var beat = TrackData.GetTimeOffsetByBeats(end, -left);
            if (beat <= (_countedUntil ?? currentTrackTime)) continue;
            if (music.GetOutputTime(beat) is not { } heardAt) return;
            var start = heardAt - (IsMeasuring ? 0.0 : VowelAt);
            var ahead = start - AudioOutput.Clock;
            if (ahead > HandedOverBefore) return;
            _countedUntil = beat;
            if (ahead < -Latest) continue;
            // "Ready" is longer than a number, and would lose its end.
            if (left < CountedBeats - 1) _word?.StopScheduled(start + HeardFrom);
            _word = SoundEffectPlayer.Instance.PlayOneShotScheduled(GetCount(sounds, left), start);
        }
    }

    /// <summary>After a pause, a jump or the end of the play nothing is heard that was meant for the time before.</summary>
    private void StopCounting()
    {
        if (_countedUntil == null) return;
        _countedUntil = null;
        _word = null;
        if (SoundEffectAssets.Instance.Alive() is not { } sounds) return;
        for (var left = CountedBeats; left >= 0; left--) SoundEffectPlayer.Instance.StopOneShots(GetCount(sounds, left));
    }

    private SoundEffect GetCount(SoundEffectAssets sounds, int beatsLeft) =>
        IsMeasuring ? GetStroke(sounds, beatsLeft) : GetWord(sounds, beatsLeft);

    private static SoundEffect GetWord(SoundEffectAssets sounds, int beatsLeft) => beatsLeft switch
    {
        4 => sounds.voiceReadySound,
        3 => sounds.voice3Sound,
        2 => sounds.voice2Sound,
        1 => sounds.voice1Sound,
        _ => sounds.voiceGoSound,
    };

    private static SoundEffect GetStroke(SoundEffectAssets sounds, int beatsLeft) => beatsLeft switch
    {
        CountedBeats => default,
        0 => sounds.calibrationGo,
        _ => sounds.calibrationCountdown,
    };
}
