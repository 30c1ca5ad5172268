namespace Zelk.XR;

/// <summary>
/// Runs the game in a headset. It starts and stops the headset when the player asks, makes the rig that stands for the
/// player, and comes back to the window when the headset is gone.
/// </summary>
public sealed partial class XRSystem : GameSystemSingleton<XRSystem, XRSystemSettings>, IXRGameSystem
{
    private XRSystemBehaviour? _systemBehaviour;
    private bool _anyVRLoadersAvailable;
    private int _connectedToVROnFrame;
    private bool _hasBeenWorn;
    private TrackingSpace? _xrOrigin;
    private XRPlayerRig? _xrPlayerRig;
    private SceneObject? xrPlayerRigInstance;
    private IXrRuntime? _manager;

    /// <summary>Seconds until the player is told that the headset is gone.</summary>
    private float? _stopVRTimer;
    private bool _toggleNextFrame, _showStopDialogWhenOnMainMenu;
    private int? _confirmedConnectionStateOnFrame;

    /// <summary>Seconds since the view went black.</summary>
    private float? _fadeTimer;
    private int _stuttersInFade;

    static XRSystem() => StaticState.OnReset(static () =>
    {
        OnConnectionChanged = null;
        (s_resetRequested, downPressedState) = (false, null);
    });

    public enum ConnectionStatus
    {
        Unknown = 0,
        Disabled = 1,
        ConnectedReady = 2,
        ConnectedNotReady = 3,
        NotConnected = 4,
    }

    /// <summary>With whether the player wears a headset from now on.</summary>
    public static event Action<bool>? OnConnectionChanged;

    /// <summary>The player wears a headset.</summary>
    public static bool Connected => Instance is { IsConnected: true };

    /// <summary>What the player sees through. None without a headset, like the two below.</summary>
    public static Camera? ActiveXRCamera => ActiveXRPlayerRig?.camera.Alive();

    public static XRPlayerRig? ActiveXRPlayerRig => Connected ? Instance!._xrPlayerRig.Alive() : null;

    public static TrackingSpace? ActiveXROrigin => Connected ? Instance!._xrOrigin.Alive() : null;

    /// <summary>The eye that the game would have without a headset.</summary>
    public static Camera? CurrentGameCamera => MainCamera.Instance.Alive()?.CurrentCamera;

    public bool IsConnected { get; private set; }

    /// <summary>There is a headset to start.</summary>
    public bool IsAvailable => _anyVRLoadersAvailable;

    /// <summary>Where the title of the game is seen from.</summary>
    public Transform? TitleCameraTransform { get; private set; }

    public bool RecentlyWasChangingConnection => _systemBehaviour.IsAlive() && Clock.Frame < _systemBehaviour.LastChangingStateOnFrame + 5;

    public bool IsInitializedAndRunning => _manager is { State: XrState.Running };

    /// <summary>The player has taken it off, and may put it on again.</summary>
    public bool IsResting => _manager is { State: XrState.Resting };

    /// <summary>The view is black while the headset finds its place, and fades in from there.</summary>
    public float BlackFadeAmount
    {
        get
        {
            if (_fadeTimer is not { } time) return 0f;
            var range = Settings.Alive()?.fadeTimeOutRange ?? default;
            return range.min == range.max ? 1f : 1f - ((time - range.min) / (range.max - range.min)).Clamp01();
        }
    }

    public static ConnectionStatus GetConnectionStatus()
    {
        if (Connected) return ConnectionStatus.ConnectedReady;
        if (Xr.Runtime is null) return ConnectionStatus.Disabled;
        return Clock.Frame < 5 ? ConnectionStatus.Unknown : ConnectionStatus.ConnectedReady;
    }

    /// <summary>Starts the headset, or stops it, in the next frame.</summary>
    public void ToggleVRConnection() => _toggleNextFrame = true;

    /// <summary>Nobody waits for a headset: the player starts it from the options.</summary>
    public override void UpdateInitialising()
    {
        base.UpdateInitialising();
        UpdateXR();
    }

    public override void UpdateInitialised() => UpdateXR();

    protected override void InitSettings_Internal() => TryGetManager();

    protected override void Shutdown_Internal()
    {
        SceneObject.Destroy(xrPlayerRigInstance);
        _manager?.Stop();
        _manager = null;
    }
}
