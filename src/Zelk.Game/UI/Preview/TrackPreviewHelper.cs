namespace Zelk.UI;

/// <summary>
/// Plays a track by itself in a corner of a menu, and lets its best bars sound again and again. There is one at a time.
/// Another difficulty of the same song goes on where the music is.
/// </summary>
public static class TrackPreviewHelper
{
    private const float FadeOutSpeed = 4f, FadeInSpeed = 0.8f, SettingSpeed = 6f;

    /// <summary>The loop fades at both ends, by so many times its volume a second.</summary>
    private const double EdgeSpeed = 4;

    /// <summary>Below this the fade is silent.</summary>
    private const float SilentPart = 0.1f;

    private static PlayableTrackDataHandle? _wantedPreviewHandle, _activePreviewHandle;
    private static float _smoothUserVolume = 1f;
    private static int _firstMadeOnFrame;

    static TrackPreviewHelper()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            (_wantedPreviewHandle, _activePreviewHandle, LastActiveCameraHandle) = (null, null, null);
            (CurrentPreviewPlayState, CurrentPreviewTrackVolume, _smoothUserVolume, _firstMadeOnFrame) = (null, 0f, 1f, 0);
            Hook();
        });

        static void Hook()
        {
            GameStateManager.PreviewedPlay = static () => CurrentPreviewPlayState;
            SharedMenuMusic.IsSilenced = static () => CurrentPreviewTrackVolume >= 0.001f;
        }
    }

    /// <summary>The play that is shown.</summary>
    public static PlayState? CurrentPreviewPlayState { get; set; }

    /// <summary>It was made in this frame, and none was seen before it: drawn from the next frame on, it makes no long one.</summary>
    public static bool HasOnlyBegun => _firstMadeOnFrame == Clock.Frame;

    /// <summary>How far it has faded in.</summary>
    public static float CurrentPreviewTrackVolume { get; set; }

    /// <summary>Whoever asked last.</summary>
    public static TrackPreviewCameraHandle? LastActiveCameraHandle { get; set; }

    public static PlayableTrackDataHandle? WantedPreviewHandle
    {
        get => _wantedPreviewHandle;
        set => TrackLoadingSystem.Instance?.ChangeHandle(ref _wantedPreviewHandle, value);
    }

    public static PlayableTrackDataHandle? ActivePreviewHandle
    {
        get => _activePreviewHandle;
        set => TrackLoadingSystem.Instance?.ChangeHandle(ref _activePreviewHandle, value);
    }

    public static void PlayStateReleased(PlayState playState)
    {
        if (CurrentPreviewPlayState == playState) CurrentPreviewPlayState = null;
    }

    /// <summary>For who waits for a preview: builds a part of what it borrows, unless the one before it will hand that on.</summary>
    public static void Prepare()
    {
        if (CurrentPreviewPlayState == null) PlayStateContainer.BuildNext();
    }

    /// <summary>Once a frame, whether or not something is played.</summary>
    public static void UpdateTrackPreviewMusicPlayback()
    {
        var dt = Clock.UnscaledDelta;
        var userVolume = (PlayerSettingsData.Instance?.MusicPreviewVolume).GetPercentValue().Clamp01();
        _smoothUserVolume = MathUtils.MoveTowards(_smoothUserVolume, userVolume, SettingSpeed * dt);
        WantedPreviewHandle?.LoadIfNeeded();
        if (WantedPreviewHandle is { Data: null }) Prepare();
        if (WantedPreviewHandle != ActivePreviewHandle && WantedPreviewHandle is null or { Data: not null }) Switch(dt);
        else if (CurrentPreviewPlayState.IsMusicPlaying())
            CurrentPreviewTrackVolume = IsMuted ? 0f : MathF.Min(CurrentPreviewTrackVolume + FadeInSpeed * dt, 1f);
        if (CurrentPreviewPlayState is not { } preview) return;
        if (LastActiveCameraHandle.IsAlive()) preview.FadeNotes(LastActiveCameraHandle.NotesAlpha);
        if (preview.IsMusicPlaying()) UpdatePlay(preview);
    }

    private static bool IsMuted =>
        PlayerServiceManager.Instance?.IsOverlayOpen == true || ActivePreviewHandle?.Setup.SetupParameters.previewState switch
        {
            PreviewState.InputTest or PreviewState.Accessibility or PreviewState.CustomisePreview => true,
            PreviewState.Calibration => (PlayerSettingsData.Instance?.CalibrationPracticeType).GetValue() == 0,
            _ => false,
        };

    private static void Switch(float dt)
    {
        var wanted = WantedPreviewHandle?.Data;
        var loop = GetLoop(wanted);
        var moment = wanted == null ? null : FindSameMoment(wanted);
        var isSeamless = moment > loop.Start && moment < loop.End;
        if (!isSeamless) CurrentPreviewTrackVolume -= FadeOutSpeed * dt;
        if (!isSeamless && CurrentPreviewTrackVolume > 0f) return;

        CurrentPreviewTrackVolume = MathF.Max(CurrentPreviewTrackVolume, 0f);
        if (CurrentPreviewPlayState == null) _firstMadeOnFrame = Clock.Frame;
        CurrentPreviewPlayState.SetIsMusicPlaying(false);
        CurrentPreviewPlayState?.Release();
        CurrentPreviewPlayState = null;
        ActivePreviewHandle = null;
        if (wanted == null) return;
        ActivePreviewHandle = WantedPreviewHandle;
        var preview = CurrentPreviewPlayState = new PlayState(ActivePreviewHandle, 0);
        preview.SetMusicPlaybackTime(isSeamless ? moment!.Value : loop.Start);
        preview.ClearNoteStates();
        preview.SetIsMusicPlaying(true);
    }

    /// <summary>Where the music that is heard now stands in the other track. None if that has other music.</summary>
    private static double? FindSameMoment(PlayableTrackData wanted)
    {
        if (ActivePreviewHandle?.Data is not { } active || !CurrentPreviewPlayState.IsMusicPlaying()) return null;
        var time = CurrentPreviewPlayState.GetMusicTime();
        if (active.GetBestClipForTrackTime(time) is not { } clip) return null;
        return wanted.GetTrackTimeForClipTime(clip, active.GetClipTimeForTrackTime(clip, time));
    }

    private static (double Start, double End) GetLoop(PlayableTrackData? track) =>
        track?.TrackDataList.GetFirstElementOrDefault()?.previewLoopBars is { } bars
            ? (track.GetTimeAtBar(bars.min), track.GetTimeAtBar(bars.max))
            : (-1, -1);

    private static void UpdatePlay(PlayState preview)
    {
        var (start, end) = GetLoop(preview.TrackData);
        var time = preview.GetMusicTime();
        var edge = (float)(((time - start) * EdgeSpeed).Clamp(0, 1) * ((end - time) * EdgeSpeed).Clamp(0, 1));
        if (time > end)
        {
            preview.SetMusicPlaybackTime(start);
            preview.ClearNoteStatesUntilTick(null);
        }
        if (preview.PlaybackHandle is { } music)
        {
            var userVolume = preview.PreviewState == PreviewState.Preview ? _smoothUserVolume : 1f;
            var fade = ((CurrentPreviewTrackVolume - SilentPart) / (1f - SilentPart)).Clamp01();
            music.Volume = (SoundEffectAssets.Instance?.trackPreviewVolume ?? 0f) * userVolume * edge * fade;
        }
        preview.PreUpdate();
        preview.UpdatePlaybackTime(null);
        preview.UpdateGameplay();
        preview.UpdateVisuals();
    }
}
