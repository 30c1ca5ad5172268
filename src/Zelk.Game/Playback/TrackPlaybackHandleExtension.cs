namespace GameSystems.TrackPlayback;

/// <summary>What an owner does with a handle that it may not have.</summary>
public static partial class TrackPlaybackHandleExtension
{
    /// <summary>Seeks. A playing handle goes on from there with the next update.</summary>
    public static void SetMusicPlaybackTime(this TrackPlaybackHandle? handle, double startTime)
    {
        if (handle == null) return;
        handle.desiredTime = startTime;
        handle.ClearQueuedFrames();
    }

    public static void StartPlayingMusic(this TrackPlaybackHandle? handle)
    {
        if (handle == null || handle.IsActive) return;
        handle.SetMusicPlaybackTime(handle.desiredTime);
        handle.IsActive = true;
    }

    public static void PausePlayingMusic(this TrackPlaybackHandle? handle)
    {
        if (handle is not { IsActive: true }) return;
        handle.desiredTime = handle.GetCurrentTime();
        handle.IsActive = false;
    }

    public static void SetIsMusicPlaying(this TrackPlaybackHandle? handle, bool play)
    {
        if (play) handle.StartPlayingMusic();
        else handle.PausePlayingMusic();
    }

    public static bool IsMusicPlaying(this TrackPlaybackHandle? handle) => handle is { IsActive: true };

    /// <summary>The song clock in seconds; while nothing plays, the time at which it will.</summary>
    public static double GetCurrentTime(this TrackPlaybackHandle? handle)
    {
        if (handle == null) return 0.0;
        return handle is { IsActive: true, Mix: not null } ? handle.GetDspState().smoothDSP : handle.desiredTime;
    }
}
