/*
 * Runs the start as a chain of states. In each frame OnUpdate lets TakeStep do the work of the
 * present state and takes the state it answers, so there is at most one change per frame. The
 * templates gathered in LoadTemplates become parts of an inactive scene during and after the
 * intro; Fade then wakes them behind the coloured quad, and Leave destroys this object. The track
 * handle for the menu background is borrowed early and held until Leave.
 */
using MarluneKit;

namespace Zelk.Framework;

/// <summary>
/// Bridges the time from the start of the program to the first menu: waits for the game's systems and songs, shows the
/// intro, builds the game's scene behind it, and hands over.
/// </summary>
public sealed partial class StartupScene : Component
{
    private const double LongWait = 10.0;

    /// <summary>The intro is waited for at most so long, in seconds.</summary>
    public float animationLength = 3f;
    public SceneObject? startupAnimationObject;
    public float m_fadeDuration = 0.2f;
    public Image? m_fullscreenQuad;

    private PlayableTrackDataHandle? _backgroundLoader;
    private Animator? _animator;
    private float _animationTimer, _fadeTimer;
    private bool _hasStartedAnimation, _hasPreparedShaders;
    private double _stateSince;
    /// <summary>
    /// Systems ready at the last count. A change in it is taken as progress.
    /// </summary>
    private int _readySystems;

    public enum StartupState
    {
        WaitForGameSystems = 0,
        WaitForTrackList = 1,
        WaitForMenuBackground = 2,
        WaitForAnimation = 3,
        WaitForSceneLoad = 4,
        WaitForSceneInstantiation = 5,
        FadeToSolidColor = 6,
        ChangeScene = 7,
        Error = 8,
        UpdateRequired = 9,
    }

    public StartupState State { get; private set; }

    protected override void OnCreated()
    {
        Log.Info(DescribeBuild());
        startupAnimationObject.Alive()?.SetActive(false);
    }

    protected override void OnStart()
    {
        // Stays true until Leave, so also when the start ends in Error or UpdateRequired.
        GameStateManager.LoadingScenes = true;
        Cursor.IsVisible = false;
        _stateSince = Clock.UnscaledNow;
    }

    protected override void OnUpdate()
    {
        if (_hasStartedAnimation) _animationTimer += Clock.UnscaledDelta;
        // Parts are made both before the intro starts and while it plays, as long as the state is
        // WaitForAnimation.
        if (State == StartupState.WaitForAnimation && HasTemplates) UseTheTime();
        if (!_hasStartedAnimation && State == StartupState.WaitForAnimation && SaveDataLoader.Instance is { HasLoadedVolume: true })
        {
            SampleFrame();
            if (HasSteadyFrameRate) StartAnimation();
        }
        var state = TakeStep();
        var readySystems = Game.Instance?.Systems.Count(static system => system.IsInitialized) ?? 0;
        // A new state or a changed number of ready systems restarts the ten seconds. If the count
        // goes from 3 to 4 after nine seconds, the warning is ten more seconds away.
        // UpdateRequired is left out, since the start is meant to stop there.
        if (state != State || Utils.UpdateValue(ref _readySystems, readySystems)) (State, _stateSince) = (state, Clock.UnscaledNow);
        else if (State != StartupState.UpdateRequired && Clock.UnscaledNow > _stateSince + LongWait)
        {
            // What is damaged may be read only later.
            _stateSince = Clock.UnscaledNow;
            Log.Warning($"The start-up still does not go on from {State}.");
            DamagedFiles.EndStuckStart();
        }
    }

    /// <summary>
    /// Where a condition does not hold, the last arm keeps the state and the question is asked
    /// again in the next frame. MakeNextPart is a condition that does work: it makes one part per
    /// frame and lets the state go on only when none is left. Error and UpdateRequired have no arm,
    /// so nothing leads out of them.
    /// </summary>
    private StartupState TakeStep() => State switch
    {
        StartupState.WaitForGameSystems when Game.Instance is { State: >= Game.GameState.Initialised } => StartupState.WaitForTrackList,
        StartupState.WaitForTrackList when TrackListSystem.PrimaryTrackList.IsAlive() && BackgroundManager.CanCreateDummyBackground =>
            LoadMenuBackground(),
        StartupState.WaitForMenuBackground when _backgroundLoader.IsLoaded() => LoadTemplates(),
        StartupState.WaitForAnimation when _hasStartedAnimation && IsAnimationDone => CreateStates(),
        StartupState.WaitForSceneLoad when HasTemplates => CheckVersion(),
        StartupState.WaitForSceneInstantiation when !MakeNextPart() => CoverScreen(),
        StartupState.FadeToSolidColor => Fade(),
        StartupState.ChangeScene => Leave(),
        _ => State,
    };

    private static string DescribeBuild() =>
        $"Build number is {ZelkBuildInfo.BuildNumber}. Commit is {ZelkBuildInfo.GitCommit}. Version is {App.Version}. " +
            $"Path is {Path.GetFullPath(".")}. ENV is {string.Concat(App.Arguments.Select(static a => " " + a))}";

    private StartupState LoadMenuBackground()
    {
        var setup = BackgroundManager.CreateDummyBackgroundSetup(BackgroundSystem.UtilityBackgrounds?.worldSelectBackground, isXR: false);
        // Borrowed here and returned in Leave, so the background is held until the first menu has
        // taken over.
        _backgroundLoader = TrackLoadingSystem.Instance!.BorrowHandle(setup);
        _backgroundLoader.LoadIfNeeded();
        return StartupState.WaitForMenuBackground;
    }

    /// <summary>Before the intro, which leaves the time for it.</summary>
    private StartupState LoadTemplates()
    {
        if (_backgroundLoader?.Data is { } background) FacetedGroundMesh.Prepare(background);
        // Without any templates the list stays empty, HasTemplates is true at once and the start
        // goes on with an empty scene.
        foreach (var template in BuildSettingsAsset.Instance?.sceneTemplates ?? [])
            _templates.Add(template.GetTypedHandle());
        return StartupState.WaitForAnimation;
    }

    private static StartupState CreateStates()
    {
        GameStateManager.CreateInstance();
        return StartupState.WaitForSceneLoad;
    }

    /// <summary>As late as possible: the answer has had the time of the intro to arrive.</summary>
    private StartupState CheckVersion()
    {
        // Without a remote configuration there is nothing to ask, and the start goes on. One that
        // is not ready yet is asked again in the next frame.
        if (RemoteConfigController.Instance.Alive() is not { } remote) return StartupState.WaitForSceneInstantiation;
        if (!remote.IsReady) return State;
        // An update without a view to show it does not hold up the start either.
        if (!remote.AppUpdateRequired() || !remote.updateViewTemplate.IsAlive()) return StartupState.WaitForSceneInstantiation;
        StandaloneMenu.Open(remote.updateViewTemplate);
        return StartupState.UpdateRequired;
    }

    /// <summary>What is slow and needed later is done while the intro is waited for, a little in each frame.</summary>
    private void UseTheTime()
    {
        // With three templates, three frames make a part each and the fourth prepares the shaders,
        // once. Parts not made when the intro ends are made in WaitForSceneInstantiation.
        if (_hasPreparedShaders || MakeNextPart()) return;
        _hasPreparedShaders = true;
        ShaderPreparation.RunSlowly(RenderPlayStateFeature.HudBackingKeyword, BackgroundSystem.Settings.Alive()?.backgroundSkyboxMaterial);
    }

    private StartupState CoverScreen()
    {
        Track.CreateEmptyPlayState();
        if (m_fullscreenQuad.IsAlive())
        {
            // Begins transparent; Cover raises the alpha from here.
            m_fullscreenQuad.Color = (BuildSettingsAsset.Instance?.startScreenFadeTransitionColor ?? Color.White).WithAlpha(0f);
            m_fullscreenQuad.Enabled = true;
        }
        return StartupState.FadeToSolidColor;
    }

    private StartupState Fade()
    {
        // Comes before the check of the graphics settings, so that the screen goes on fading while
        // they are awaited.
        var isCovered = Cover();
        if (!GraphicsSystem.TryGetGraphicsQualitySettingsCollection(out _)) return State;
        // The first pass switches the scene on with its parts off, and only later frames wake
        // them, once the screen is covered. The world menu becomes active when all are awake. An
        // exception on the way ends the game rather than leave a half-built scene.
        try
        {
            // Nothing of the scene is seen before its parts wake.
            if (_asleep == null) _asleep = SwitchSceneOn(GameStateManager.GameScene!);
            else if (isCovered && WakeParts(_asleep))
            {
                GameStates.WorldMenu.BecomeActive();
                return StartupState.ChangeScene;
            }
            return State;
        }
        catch (Exception e)
        {
            Log.Exception(e, "the start of the game's scene");
            App.QuitBecause(DamagedFiles.CannotStart);
            return StartupState.Error;
        }
    }

    /// <returns>Whether the screen is covered whole.</returns>
    private bool Cover()
    {
        // Without a quad nothing can be faded, so the screen counts as covered and the start goes
        // on.
        if (!m_fullscreenQuad.IsAlive()) return true;
        _fadeTimer += Clock.UnscaledDelta;
        // After 0.05 of 0.2 seconds alpha is 0.25. A duration of zero covers at once and avoids
        // the division.
        var alpha = m_fadeDuration > 0f ? (_fadeTimer / m_fadeDuration).Clamp01() : 1f;
        m_fullscreenQuad.Color = m_fullscreenQuad.Color.WithAlpha(alpha);
        if (alpha < 1f) return false;
        // Nobody sees what it draws, and the game's own wakes.
        SceneObject.FindInDescendants<Camera>()?.Enabled = false;
        return true;
    }

    private StartupState Leave()
    {
        Destroy(SceneObject);
        GameStateManager.LoadingScenes = false;
        // The counterpart of BorrowHandle in LoadMenuBackground. The world menu is already active
        // by now.
        TrackLoadingSystem.Instance?.ReturnHandle(_backgroundLoader);
        _backgroundLoader = null;
        return State;
    }
}
