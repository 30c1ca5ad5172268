namespace Zelk.Gameplay;

public sealed partial class PlayState
{
    /// <summary>Units of the track texture that are drawn ahead of the wheel.</summary>
    private const float TrackTextureLength = 1024f;
    private const double BasePitchPrecision = 1_000_000;
    private const float SlowestTimeScale = 0.001f;
    private static int _basePitch = (int)BasePitchPrecision;

    static PlayState() => StaticState.OnReset(static () => _basePitch = (int)BasePitchPrecision);

    /// <summary>The speed of all music, 1 being normal.</summary>
    public static double BasePitch
    {
        get => _basePitch / BasePitchPrecision;
        set => _basePitch = (value * BasePitchPrecision).RoundToInt();
    }

    /// <summary>The player's song clock. Setting it makes the old time the previous one.</summary>
    public TrackTick CurrentTrackTick
    {
        get => _currentTrackTick;
        set
        {
            previousTrackTick = _currentTrackTick;
            previousTrackTime = currentTrackTime;
            _currentTrackTick = value;
            if (ScoreState is { } score) score.currentTick = value;
            currentTrackTime = value.ToSecondsFloat();
            UpdateFrameSettings();
        }
    }

    /// <summary>Seconds that this frame adds to the play; 0 while the music stands.</summary>
    public float DeltaTime
    {
        get
        {
            if (!this.IsMusicPlaying()) return 0f;
            return UseUnscaledDeltaTime ? Clock.UnscaledDelta : Clock.Delta;
        }
    }

    public bool UseUnscaledDeltaTime
    {
        get
        {
            if (PreviewState != PreviewState.NotPreview) return true;
            bool isOfSession = false, isSlowed = false;
            foreach (var playState in Track.PlayStates)
            {
                isOfSession |= playState == this;
                isSlowed |= playState.pitchScale < 1f;
            }
            return isOfSession && isSlowed;
        }
    }

    /// <summary>Sets the speed of the game, and that of the music, which a tutorial slows down further.</summary>
    public static void ChangePitch(double newPitch, float scale)
    {
        BasePitch = newPitch;
        if (!Track.IsPaused && !Track.debugState.musicPaused)
            Clock.TimeScale = Math.Max((float)BasePitch, SlowestTimeScale);
        if (Active?.PlaybackHandle is { } music) music.Pitch = BasePitch * scale;
    }

    public float GetTrackRenderPosForTick(TrackTick trackTick) =>
        (trackTick - _currentTrackTick).ToSecondsFloat() * frameSettings.trackTimeToPixel;

    public float GetTrackRenderSizeForTickCount(TrackTick trackTick) =>
        trackTick.ToSecondsFloat() * frameSettings.trackTimeToPixel;

    private void UpdateFrameSettings()
    {
        var spline = TrackData?.Spline;
        var leadIn = spline.GetLeadInForTime(currentTrackTime);
        _leadInTicks = leadIn.ToTrackTick();
        _frameSettings = new RenderFrameSettings
        {
            trackTimeToPixel = TrackTextureLength / leadIn,
            renderTickRange = new TrackTickRange(_currentTrackTick, _currentTrackTick + _leadInTicks),
            wheelMatrix = spline.GetPoint(currentTrackTime, this).Transform,
        };
    }
}
