namespace Zelk.Playback;

/// <summary>
/// The music behind the menus. It repeats a number of beats of a clip, each time fading into the next, and stops for a
/// play, a preview and whatever else wants to be heard.
/// </summary>
public sealed partial class SharedMenuMusic : Behaviour
{
    private const float FadeSpeed = 0.5f, StartFadeSpeed = 0.2f, StartVolume = 0.8f;
    private const float Silent = 0.001f;
    private const float FilterFriction = 0.95f;

    private static readonly string[] SilentStates = [ZuCustomiseMenu.StateNames.CustomiseCalibration, "GameReloadGameState"];

    /// <summary>Until the menus are there it sounds from afar.</summary>
    public FloatRange startingFilter = new(10f, 600f);
    public string menuMusicId = "1a84c7ef7ec514f44a15ce2e90359165", failedMusicId = "04df4e3543766cb44bcdc6c5427f5faa";
    public float menuMusicBpm = 114f, failedMusicBpm = 92f;
    public float menuDecibel, failedDecibel = 4f;

    /// <summary>How many beats repeat, from which one on.</summary>
    public int repeatBeats = 4, failedMusicBeatCount = 104, loopBeat;

    /// <summary>Where the music of results begins.</summary>
    public float startingBeat;

    /// <summary>How long one repetition fades into the next, in beats.</summary>
    public float fadeRange;
    public FloatRange fadeRangeOffset;

    [NotStored] private TrackPlaybackHandle? _playbackHandle;
    [NotStored] private bool _useFailedMusic;

    static SharedMenuMusic() => StaticState.OnReset(static () =>
    {
        Instance = null;
        IsSilenced = null;
    });

    public static SharedMenuMusic? Instance { get => field.Alive(); private set; }

    public static TrackPlaybackHandle? PlaybackHandle => Instance?._playbackHandle;

    /// <summary>Something else wants to be heard: a preview, an unlocked song.</summary>
    public static Func<bool>? IsSilenced { get; set; }

    /// <summary>Where the music stands, while the menus follow it.</summary>
    public static TimePayload? CurrentTimePayload
    {
        get
        {
            if (Instance is not { } music || !GameStates.WorldMenu.IsActive() || !PlaybackHandle.IsMusicPlaying()) return null;
            var time = PlaybackHandle.GetCurrentTime();
            var beat = time * music.Current.Bpm / 60.0;
            return new TimePayload { BeatTime = beat, BarTime = beat / 4.0, TrackTime = (float)time };
        }
    }

    public void ResetTrack() => _playbackHandle.SetMusicPlaybackTime(-0.5);

    protected override void OnStart()
    {
        Instance = this;
        TimeReactiveObjectSystem.MenuTime = static () => ZuTrackUnlockListMenu.CurrentTimePayload ?? CurrentTimePayload;
    }

    protected override void OnUpdate()
    {
        if (TrackPlaybackSystem.Instance is not { } system || SaveDataLoader.Instance is not { HasLoadedVolume: true }) return;
        if (_playbackHandle == null)
        {
            _playbackHandle = system.CreatePlaybackHandle(FillFrames);
            _playbackHandle.Volume = 0f;
        }
        var plays = ShouldPlay(_playbackHandle);
        Fade(_playbackHandle, plays);
        // It fades out before it stops.
        if (plays || _playbackHandle.Volume < Silent) _playbackHandle.SetIsMusicPlaying(plays);
    }

    protected override void OnDestroy()
    {
        if (_playbackHandle != null) TrackPlaybackSystem.Instance?.ReleasePlaybackHandle(_playbackHandle);
    }

    private bool ShouldPlay(TrackPlaybackHandle handle)
    {
        var isFree = IsSilenced?.Invoke() != true && PlayerServiceManager.Instance?.IsOverlayOpen != true;
        var plays = !GameStates.PlayingGameRoot.ShouldBeActive() && !GameStates.LoadIntoPlayingGameState.ShouldBeActive() &&
            isFree && !GameStates.LaunchToGameTransition.IsActive();
        if (plays && !handle.IsMusicPlaying()) handle.SetMusicPlaybackTime(0.0);

        var isFailed = false;
        if (GameStates.LevelSelect.ShouldBeActive() || GameStates.TrackUnlocksMenu.ShouldBeActive() || GameStates.LoadIntoPlayingGameState.ShouldBeActive())
            plays = false;
        else if (GameStates.LevelComplete.IsActive() || GameStates.CompleteSequence.IsActive())
        {
            // While the results are told, their timeline says when the music comes in.
            if (ZuCompleteSequenceAnimator.Instance is not { IsActiveAndEnabled: true } sequence || sequence.animatedValues.allowResultsMusic)
            {
                if (!handle.IsMusicPlaying()) handle.SetMusicPlaybackTime(60.0 / menuMusicBpm * startingBeat);
                plays = true;
            }
            isFailed = PlayState.Active is { playStateStatus: PlayStateStatus.Failure };
        }
        switch (PlayerSettingsData.Instance?.MenuMusicStyle.GetValue())
        {
            case 0: plays = false; break;
            case 2: isFailed = true; break;
        }
        plays &= GameStates.ActiveChildStateWithMatchingName(GameStates.Root, SilentStates) == null;
        // What fades out stays what it was.
        if (plays) _useFailedMusic = isFailed;
        return plays;
    }

    private void Fade(TrackPlaybackHandle handle, bool plays)
    {
        var dt = Clock.UnscaledDelta;
        if (!GameStateManager.AllScenesLoadedAndActivated)
        {
            handle.FilterRange = startingFilter;
            handle.Volume = MathUtils.MoveTowards(handle.Volume, StartVolume, StartFadeSpeed * dt, 3f);
            return;
        }
        handle.FilterRange = FloatRange.Lerp(
            TrackPlaybackHandle.DefaultFilterRange, handle.FilterRange, MathUtils.GetChangeAmountFromFriction(FilterFriction, dt));
        handle.Volume = MathUtils.MoveTowards(handle.Volume, plays ? 1f : 0f, FadeSpeed * dt, 3f);
    }
}
