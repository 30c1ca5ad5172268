namespace Zelk.Rendering;

/// <summary>
/// The game's eye. A menu may put its own camera in its place. While a song is played it follows the track; when a menu
/// opens over the track, it comes nearer and turns to it.
/// </summary>
public sealed partial class MainCamera : Behaviour
{
    /// <summary>Narrower screens see as much from side to side as one of this shape.</summary>
    private const float LowestGameAspect = 8f / 9f, LowestMenuAspect = 16f / 9f;

    /// <summary>The words of a song are written below the track.</summary>
    private const float LyricEditorZoomScale = 0.8f, LyricEditorZoomOffset = -0.4f;

    private static readonly List<Camera> RegisteredCameras = [];

    public Light? mainDirectionLight;
    public Transform? tutorialNoteVisualsContainer;

    /// <summary>For the end of a song: another pose, and how far it has been taken on.</summary>
    [NotStored] public Transform? overrideToTransform;
    [NotStored] public float overrideToTransformAmount;
    [NotStored] private Camera? _trackCamera, _sceneCamera;
    [NotStored] private bool _dontKeepCameraPosition;
    [NotStored] private Lens? _currentLens, _gameplayLens;

    private readonly record struct Lens(Camera Camera, float FieldOfView, float Scale, float Aspect, Vector3 Offset);

    static MainCamera() => StaticState.OnReset(static () =>
    {
        Instance = null;
        OnCurrentCameraChanged = null;
        RegisteredCameras.Clear();
        CurrentGameplayProjectionMatrix = Mat4.Identity;
        GameplayProjectionMatrixChangeCount = 0;
    });

    public static event Action<Camera?>? OnCurrentCameraChanged;

    public static MainCamera? Instance { get; private set; }

    /// <summary>The camera through which the game is seen now; in a headset the one whose view menus fill.</summary>
    public static Camera? MainCameraObject =>
        XRSystem.ActiveXRPlayerRig?.screenCamera.Alive() ?? Instance.Alive()?.CurrentCamera;

    /// <summary>How the play is seen when no menu is open; touches on the wheel are measured by it.</summary>
    public static Mat4 CurrentGameplayProjectionMatrix { get; private set; } = Mat4.Identity;

    public static int GameplayProjectionMatrixChangeCount { get; private set; }

    public static Vector3 DefaultPosition => GameplayVariables.Instance.trackCamPos;

    public static Quaternion DefaultRotation => Rotation.AngleAxis(GameplayVariables.Instance.wheelCamAngle, Vector3.UnitX);

    /// <summary>How far a menu has drawn the camera to itself, from 0 to 1.</summary>
    public static float MenuCameraInAmount
    {
        get
        {
            if (XRSystem.Connected) return 0f;
            if (GameStates.PlayingTrackContainer.IsActive() && PlayState.Active is { IsInPracticeMode: true })
                return ZuCustomiseMenu.Instance?.InAmount ?? 0f;
            if (GameStates.LevelComplete.IsActive() || IsCustomisingInPause || GameStates.WorldMenu.IsActive()) return 1f;
            return ZuSelectionListMenu.Instance.Alive() is { SceneObject.ActiveInHierarchy: true } list ? MathF.Max(list.InAmount, 0f) : 0f;
        }
    }

    public Camera? CurrentCamera => _sceneCamera.Alive() ?? _trackCamera.Alive();

    private static bool IsCustomisingInPause => GameStates.PausedTrack.IsActive() &&
        (GameStates.GetActiveChild(GameStates.PausedTrack).NameStatesWith("Customise") ||
            GameStates.GetPreviousChild(GameStates.PausedTrack).NameStatesWith("Customise"));

    /// <summary>Its picture is that of the game, and not one of something in it. Each eye in a headset has one.</summary>
    public static bool IsRenderingCamera(Camera? camera) =>
        camera.IsAlive() && (XRSystem.ActiveXRPlayerRig?.IsSeenThrough(camera) ?? camera == MainCameraObject);

    /// <summary>A menu's camera, which must not draw unless it is asked to.</summary>
    public static void RegisterSceneCamera(Camera? camera)
    {
        if (camera.IsAlive() && !RegisteredCameras.Contains(camera)) RegisteredCameras.Add(camera);
    }

    public void DontKeepCameraPositionWithNextOverrideChange() => _dontKeepCameraPosition = true;

    /// <summary>Another camera goes on from where the last one stood. None gives the picture back to the track's own.</summary>
    public void SetOverrideCamera(Camera? camera)
    {
        foreach (var registered in RegisteredCameras)
            if (registered.IsAlive()) SetEnabled(registered, false);
        if (CurrentCamera is { } previous && camera.IsAlive() && !_dontKeepCameraPosition)
            camera.Transform.SetPose(previous.Transform.Position, previous.Transform.Rotation);
        _dontKeepCameraPosition = false;
        _sceneCamera = camera;
        if (_trackCamera.IsAlive()) SetEnabled(_trackCamera, !camera.IsAlive());
        if (camera.IsAlive())
        {
            if (camera.Get<LagToTransform>() is { } mover) mover.Enabled = true;
            SetEnabled(camera, true);
        }
        OnCurrentCameraChanged?.Invoke(CurrentCamera);
    }

    /// <summary>The angle from top to bottom, widened on narrow screens, so that as much is seen from side to side.</summary>
    /// <param name="aspect">Of the picture; none for that of the screen.</param>
    public static float CalculateFieldOfViewForAspect(float fov, float? aspect = null, float? lowestAspect = null)
    {
        var seen = aspect ?? Game.ScreenDimensions.X / Game.ScreenDimensions.Y;
        var lowest = lowestAspect ?? LowestGameAspect;
        return seen < lowest
            ? 2f * MathF.Atan(lowest / seen * MathF.Tan(fov * 0.5f * MathUtils.DegreesToRadians)) * MathUtils.RadiansToDegrees
            : fov;
    }

    /// <summary>Every frame, before anybody draws.</summary>
    public void UpdateFov()
    {
        if (CurrentCamera is not { } camera) return;
        // It does not draw for a headset, but prompts are laid out by what it would show.
        if (XRSystem.Connected) camera.Aspect = Game.ScreenDimensions.X / Game.ScreenDimensions.Y;
        else camera.ResetAspect();
        var tuning = GameplayVariables.Instance;
        var aspect = camera.Aspect;
        var game = CalculateFieldOfViewForAspect(tuning.camFieldOfView, aspect);
        var menu = CalculateFieldOfViewForAspect(tuning.menuFieldOfView, aspect, LowestMenuAspect);

        var wanted = (GraphicsSettingsDataStore.Instance?.GameplayCameraZoomRemapped ?? 0) / 100f;
        var gameplay = new Lens(camera, game, tuning.GetZoomScale(wanted), aspect, tuning.camProjectionOffset * wanted);
        var hasChanged = gameplay != _gameplayLens;
        if (hasChanged)
        {
            _gameplayLens = gameplay;
            Apply(gameplay);
            GameplayProjectionMatrixChangeCount++;
            CurrentGameplayProjectionMatrix = camera.Projection;
        }

        var zoom = PlayState.Active.GetZoomAmount();
        var (scale, offset) = (tuning.GetZoomScale(zoom), tuning.camProjectionOffset * zoom);
        if (GameStates.LyricEditor.IsActive()) (scale, offset.Y) = (scale * LyricEditorZoomScale, offset.Y + LyricEditorZoomOffset);
        var amount = MenuCameraInAmount;
        var inMenu = amount.Clamp01();
        var current = new Lens(
            camera, MathUtils.LerpClamped(game, menu, inMenu), MathUtils.LerpClamped(scale, 1f, inMenu), aspect, offset * (1f - amount));
        if (!hasChanged && current == _currentLens) return;
        _currentLens = current;
        Apply(current);
    }

    /// <summary>Every frame of a play.</summary>
    public void UpdateCameraTransform()
    {
        Transform.SetLocalPose(DefaultPosition, DefaultRotation);
        var amount = MenuCameraInAmount;
        if (GameStates.PlayingGameRoot.IsActive() && amount > 0f &&
            PlayState.Active?.Container.Alive()?.trackerShipContainer.Alive() is { } ship) TurnTo(ship.Position, amount);
        if (!overrideToTransform.IsAlive() || overrideToTransformAmount <= 0f) return;
        Transform.SetPose(Vector3.Lerp(Transform.Position, overrideToTransform.Position, overrideToTransformAmount.Clamp01()),
            Rotation.Slerp(Transform.Rotation, overrideToTransform.Rotation, overrideToTransformAmount));
    }

    protected override void OnCreated()
    {
        if (Instance.IsAlive()) Instance.SceneObject.SetActive(false);
        Instance = this;
        _trackCamera = SceneObject.Get<Camera>();
        OnCurrentCameraChanged?.Invoke(CurrentCamera);
    }

    /// <summary>A place that goes by a name is that of the camera which draws.</summary>
    private static void SetEnabled(Camera camera, bool enabled)
    {
        camera.Enabled = enabled;
        if (camera.Get<NamedTransformLookup>() is { } place) place.Enabled = enabled;
    }

    private static void Apply(in Lens lens)
    {
        lens.Camera.FieldOfView = lens.FieldOfView;
        lens.Camera.ResetProjection();
        lens.Camera.Projection = Mat4.Scaling(new Vector3(lens.Scale, lens.Scale, 1f)) * Mat4.Translate(lens.Offset) * lens.Camera.Projection;
    }

    private void TurnTo(Vector3 target, float amount)
    {
        const float Nearer = 0.5f;
        var way = target - Transform.Position;
        var distance = way.Length();
        var step = MathF.Min(distance, amount * Nearer);
        if (distance > 0f) Transform.Position += way / distance * step;
        var facing = Rotation.Look(target - Transform.Position, Transform.Up);
        Transform.Rotation = Rotation.Slerp(Transform.Rotation, facing, amount);
    }
}
