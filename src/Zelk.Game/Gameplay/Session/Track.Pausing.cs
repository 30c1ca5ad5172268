namespace Zelk.Gameplay;

/// <summary>Pauses, and the second that the player gets to find the wheel again.</summary>
public sealed partial class Track
{
    public const float UnpauseDuration = 1f;
    private const float NotUnpausing = -1f;

    /// <summary>Closes while the player waits for the music to go on.</summary>
    public SlantedRectangle? unpauseCountdownCircle;

    /// <summary>When a pause ends, unscaled; not above 0 for no such time.</summary>
    public static float unpauseAtTime { get; set; } = NotUnpausing;

    /// <summary>While the music winds down after a failure there is nothing left to go on with.</summary>
    public static bool CanPause => IsPlaying && PlayState.Active is not { Completed: true };

    public static void PauseGame()
    {
        if (!CanPause) return;
        EnsureNotDebugPaused();
        (_playHandle.IsPractice() ? GameStates.PracticeModePaused : GameStates.PausedActually).BecomeActive();
    }

    public static void UnPauseGame()
    {
        if (GameStates.PausedTrack.ShouldBeActive()) GameStates.PlayingTrack.BecomeActive();
    }

    /// <summary>The game has entered the pause.</summary>
    public static void HandlePauseGame()
    {
        unpauseAtTime = NotUnpausing;
        Clock.TimeScale = 0f;
        PlayState.Active.SetIsMusicPlaying(false);
    }

    /// <summary>The game has left the pause and stays in the play.</summary>
    public static void HandleUnpauseGame()
    {
        if (unpauseAtTime <= 0f) unpauseAtTime = Clock.UnscaledTime + (IsPlaying ? UnpauseDuration : 0f);
    }

    /// <summary>Holds the music and the game's time, for the editor and while a play starts.</summary>
    public static void SetDebugPaused(bool paused)
    {
        _debugState.musicPaused = Clock.TimeScale <= 0f;
        if (_debugState.musicPaused == paused) return;
        _debugState.musicPaused = paused;
        if (paused)
        {
            PlayState.Active.SetIsMusicPlaying(false);
            Clock.TimeScale = 0f;
            return;
        }
        Clock.TimeScale = (float)PlayState.BasePitch;
        RestartGameMusic(PlayState.Active.GetMusicTime(), forcePlay: true, allowClearNoteStates: true);
    }

    public static void EnsureNotDebugPaused() => _debugState.musicPaused = false;

    /// <summary>The song goes on from the last picture that the player saw, and not from where the music has got to.</summary>
    private static void PauseAfterStandstill()
    {
        if (!Clock.StoodStill || !CanPause || PlayState.Active is not { TrackData: not null } active) return;
        active.SetIsMusicPlaying(false);
        active.SetMusicPlaybackTime(active.CurrentTrackTick.ToSeconds());
        PauseGame();
    }

    private static void UpdateUnpauseCountdown()
    {
        if (Instance.Alive()?.unpauseCountdownCircle.Alive() is { } circle) ShowCountdown(circle);
        if (unpauseAtTime <= 0f || (Clock.UnscaledTime <= unpauseAtTime && !IsEditing)) return;
        unpauseAtTime = NotUnpausing;
        if (_debugState.musicPaused) return;
        PlayState.Active.SetIsMusicPlaying(true);
        Clock.TimeScale = (float)PlayState.BasePitch;
    }

    private static void ShowCountdown(SlantedRectangle circle)
    {
        const float Opacity = 0.75f, FullyShownAfter = 0.9f;
        var left = unpauseAtTime - Clock.UnscaledTime;
        circle.Enabled = unpauseAtTime > 0f && left > 0f;
        if (!circle.Enabled) return;
        circle.Color = Color.White with { a = Opacity * ((UnpauseDuration - left) / FullyShownAfter).Clamp01() };
        circle.RadialFillAmount = left.Clamp01();
    }

    protected override void OnApplicationFocus(bool hasFocus)
    {
        var settings = PlaySettings.OfPlayer(0);
        // In a headset hands do nothing then, whatever the player wants of the window.
        if (!hasFocus && (settings.PauseOnLostFocus || XRSystem.Connected)) PauseGame();
        AudioOutput.ListenerVolume = !hasFocus && settings.MuteOnLostFocus ? 0f : 1f;
    }
}
