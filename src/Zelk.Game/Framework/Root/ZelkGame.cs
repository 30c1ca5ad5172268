/*
 * Lists the systems and services the game runs with, and turns the running clock into a tick once
 * a second. GetGameSystems and GetServices add to lists the caller hands in, and leave out what
 * the platform does not offer. OnUpdate rounds the unscaled clock; when the number changes,
 * OnNewSecond drops the cached date and passes the tick on to progression, play time, warnings and
 * chart autosaves. EnterShuttingDown ends the game's own parts before the base class goes on.
 */
namespace Zelk.Framework;

/// <summary>This game: which systems it has, in the order in which they start, and what happens once a frame.</summary>
public sealed partial class ZelkGame : Game
{
    private const double SecondsPerFrameForLoading = 0.002;

    /// <summary>
    /// Filled by the first CurrentDate after a tick and emptied by OnNewSecond, so all who ask in
    /// between get the same time.
    /// </summary>
    private static DateTime? _currentDate;
    private int _unscaledSeconds;

    /// <summary>
    /// The field is static and would outlive a reset, so the old date is dropped with it.
    /// </summary>
    static ZelkGame() => StaticState.OnReset(static () => _currentDate = null);

    /// <summary>A phone or a tablet. This game runs on desktops.</summary>
    public static bool IsMobile => false;

    /// <summary>The player wants a larger interface, or the screen asks for one.</summary>
    public static bool ScaleUI => BuildCondition.BuildFlags.IsUIScaled.IsFlagActive();

    /// <summary>The same for a whole second.</summary>
    public static DateTime CurrentDate =>
        _currentDate ??= DateTime.UnixEpoch.AddSeconds(PlayerServiceManager.CurrentUnixTime);

    protected override void GetGameSystems(List<GameSystem> gameSystemsToInit)
    {
        // The base class's systems go in first, so they stand before these in the order of start.
        base.GetGameSystems(gameSystemsToInit);
        gameSystemsToInit.AddRange([
            new TranslationSystem(),
            new NotificationSystemZelk(),
            new AchievementSystem(),
            new PlayerServiceManager(),
            new LocalMultiplayerSystem(),
            new BuildSettingsSystem(),
            new TrackLoadingSystem(),
            new GlobalReferencesLoadingSystem(),
            new BackgroundSystem(),
            new TrackListSystem(),
            new TrackPlaybackSystem(),
            new NamedTexturesSystem(),
            new FontAssetSystem(),
            new ItemSystem(),
            new SpriteAtlasLoadingSystem(),
            new SoundEffectAssets.SoundEffectAssetsSystem(),
            new ColorSystem(),
            new SaveDataLoader(),
            new ZelkPrePooler(),
            new TimeReactiveObjectSystem(),
            new SaveDataSystem(),
            new TutorialSystem(),
            new GraphicsSystem(),
            new SceneObjectsToRenderTexture(),
            new AudioSystem(),
        ]);
        // Whoever has no headset notices nothing of it.
        if (Xr.Runtime is not null) gameSystemsToInit.Add(new XRSystem());
    }

    public override void GetServices(List<Type> services)
    {
        // Exactly one of the offline and Google Play players is listed; the boards' player is an
        // extra, and without boards an empty array adds nothing.
        services.AddRange([
            typeof(KeyboardInputService),
            typeof(MouseInputService),
            // Each keeps all that is the player's.
            OnlineServices.Games == null ? typeof(Player_Offline) : typeof(Player_GooglePlay),
            typeof(EngineInputSystemService),
            typeof(CustomAudioClipLoader),
            typeof(CustomAlbumArtLoader),
            .. OnlineServices.Boards == null ? Type.EmptyTypes : [typeof(Player_EngineGamingServices)],
        ]);
        MidiWheelInputHelper.AddIfAvailable(services);
    }

    protected override void OnUpdate()
    {
        // Halves go to the even number: 1.5 and 2.5 both give 2. A long frame from 3.4 to 6.2
        // ticks once, not three times.
        var seconds = (int)Math.Round(Clock.UnscaledNow);
        if (Utils.UpdateValue(ref _unscaledSeconds, seconds)) OnNewSecond();
        BuildCondition.CheckNewBuildFlags();
        base.OnUpdate();
    }

    protected override void OnCreated()
    {
        ZelkBuildInfo.InitVersionNumbers(App.Version);
        ChartListeners.Start();
        base.OnCreated();
    }

    /// <summary>Menus and plays end first: they still need the systems.</summary>
    protected override void EnterShuttingDown()
    {
        End("the achievements", static () => AchievementSystem.Instance?.ProcessOnApplicationQuit());
        End("the chart editor", static () => CustomSongs.WriteAutosaves(isEnd: true));
        End("the menus and the play", GameStateManager.Shutdown);
        base.EnterShuttingDown();
    }

    protected override void EnterInitialised() => ContentStore.SecondsPerFrame = SecondsPerFrameForLoading;

    private static void OnNewSecond()
    {
        // Cleared first, so that a date asked for by the calls below belongs to the new second.
        _currentDate = null;
        UnlockProgressionConfig.OnNewSecond();
        PlayTimeStatsStore.Instance?.OnNewSecond();
        PlayerWarnings.OnNewSecond();
        CustomSongs.WriteAutosaves(isEnd: false);
    }
}
