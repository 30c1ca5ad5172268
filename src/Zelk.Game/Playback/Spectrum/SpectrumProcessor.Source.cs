/*
 * Picks the playback that the shared processor analyses: the play state's first, then audible menu
 * music, then the unlock list's preview, each later match replacing source and time step together.
 */
namespace Zelk.Playback;

public sealed partial class SpectrumProcessor
{
    /// <summary>Looks at whatever music is heard now.</summary>
    public static void Update()
    {
        if (!DebugOptions.EnableSpectrumProcessor) return;
        if (PlayerSettingsData.Instance?.DisableEQ.GetValue() > 0)
        {
            // Publishes zeros; returning alone would leave the last levels in the shaders' buffer.
            Instance.Clear();
            return;
        }
        var play = PlayState.Active ?? TrackPreviewHelper.CurrentPreviewPlayState;
        var source = play?.PlaybackHandle;
        var deltaTime = play?.DeltaTime ?? Clock.UnscaledDelta;
        if (GameStates.WorldMenu.IsActive() && SharedMenuMusic.PlaybackHandle is { Volume: > 0f } music && music.IsMusicPlaying())
            (source, deltaTime) = (music, Clock.UnscaledDelta);
        if (ZuTrackUnlockListMenu.ActivePlaybackHandle is { } preview && preview.IsMusicPlaying())
            (source, deltaTime) = (preview, Clock.UnscaledDelta);
        // Comes before Analyse, which fetches new bands only until five frames after the last
        // request.
        if (source.IsMusicPlaying() && (GameStates.PlayingGameRoot.IsActive() || GameStates.WorldMenu.IsAndShouldBeActive()))
            Instance.RequestForThisFrame();
        Instance.Analyse(source, deltaTime);
    }
}
