namespace Zelk.XR;

/// <summary>
/// Stands for the player in the world while the headset is worn: it knows both hands, what each of them is for, and
/// which one points at the menus.
/// </summary>
[UpdateIn(UpdateGroup.Root)]
public sealed partial class XRPlayerRig : Behaviour
{
    /// <summary>What is special about some headsets.</summary>
    public ConfigForLoader[] configs = [];
    public Camera? camera;

    /// <summary>Shows the window's onlookers a calm picture.</summary>
    public Camera? spectatorCamera;

    /// <summary>
    /// Draws only while nobody wears the headset. Menus fill its view, and hands point through it at places of the screen.
    /// </summary>
    public Camera? screenCamera;
    public Transform? cameraTransformWithoutRoll;

    /// <summary>Where menus hang.</summary>
    public Transform? titleMenuTransform;
    public Transform? titleCameraTransform;
    public Transform? currentHeadTransform;

    /// <summary>What the hand that points is pointing at.</summary>
    public Transform? VRCursor;

    /// <summary>Where the wheel is that hands can reach.</summary>
    public Transform? expectedWheelTransform;

    /// <summary>From what the headset reports into this rig.</summary>
    [NotStored] public OrientedPoint deviceOffsetTransform = OrientedPoint.Default;

    /// <summary>The left one, then the right one.</summary>
    [NotStored] public XRHand[] hands = [];
    [NotStored] public AnimatorCache wheelTouchGridAnimator;
    public XRTutorialVisuals? tutorialVisuals;
    public GrabbableWheelConfig grabbableWheelConfig;

    [NotStored] private InputState _state = new() { lastGotJoystickMotionAtUnscaledTime = -10.0 };

    public struct ConfigForLoader
    {
        /// <summary>A part of the headset's name; empty for any.</summary>
        public string? loaderName;
        public BuildCondition condition;
        public Vector3 controllerModelOffset;
    }

    public struct GrabbableWheelConfig
    {
        public MeshRenderer? touchPadRenderer, touchPadVisualRenderer;
        public MeshCollider? touchPadMeshCollider, wheelTouchGridCollision;
        public MeshRenderer[]? wheelTouchGridRenderer;
        public Animator? wheelTouchGridAnimator;
        public Transform? rayEffectsContainer;
    }

    private struct InputState
    {
        public double lastGotJoystickMotionAtUnscaledTime;

        /// <summary>The hand whose ray drives the menus.</summary>
        public XRHand? activeHand;

        /// <summary>The one that did so last.</summary>
        public XRHand? lastActiveHand;

        /// <summary>The one that holds something of a menu. No other one points until it lets go.</summary>
        public XRHand? pressingHand;

        /// <summary>In pixels of the window. Who drags something beyond everything still points where that was.</summary>
        public Vector2 pointedPosition;
    }

    /// <summary>None without a headset.</summary>
    public static XRPlayerRig? Instance => XRSystem.ActiveXRPlayerRig;

    public static TrackedController? ActiveActionBasedController => Instance?.ActiveHand?.xrController.Alive();

    /// <summary>The play that hands can reach: the one that is played, or a preview that may be tried.</summary>
    public static PlayState? ActivePlayState => Track.IsPlaying ? PlayState.Active
        : TrackPreviewHelper.CurrentPreviewPlayState is { AllowUserControl: true } preview ? preview : null;

    /// <summary>A hand points at the menus.</summary>
    public static bool IsRayActive =>
        Instance?.ActiveHand is { SceneObject.ActiveInHierarchy: true, rayInteractor: { Enabled: true } };

    /// <summary>Where a hand points at the menus, in pixels of the window; none while no hand points.</summary>
    public static Vector2? PointedPosition => IsRayActive ? Instance!._state.pointedPosition : null;

    public XRHand? ActiveHand => _state.activeHand.Alive();

    /// <summary>The hand that points holds what it pointed at.</summary>
    public bool IsPressing => _state.pressingHand.IsAlive();

    public bool RecentlyReceivedStickMotion => Clock.UnscaledNow < _state.lastGotJoystickMotionAtUnscaledTime + 0.2;

    public static IGameController? GetHandController(XRHand? hand) => hand.IsAlive() ? GetControllerForDevice(hand.device) : null;

    public static IGameController? GetControllerForDevice(HandController? device)
    {
        if (device is null || PlayerServiceManager.Instance?.GetPreferredServiceProvider<EngineInputSystemService>() is not { } service) return null;
        foreach (var controller in service.Controllers)
            if (controller.Device == device) return controller;
        return null;
    }

    /// <summary>-1 for a device that is in no hand.</summary>
    public static int GetHandIndexForDevice(InputDevice? device)
    {
        if (device is null || Instance is not { } rig) return -1;
        // Asked in every frame, so without a delegate.
        for (var i = 0; i < rig.hands.Length; i++)
            if (rig.hands[i].device == device) return i;
        return -1;
    }

    public bool IsSeenThrough(Camera? seen) => seen.IsAlive() && (seen == camera || seen == spectatorCamera || seen == screenCamera);

    /// <summary>Where a hand is, in this rig.</summary>
    public OrientedPoint GetPointFromDevice(HandController controller) => new(
        deviceOffsetTransform.LocalToWorld(controller.Position.Value),
        deviceOffsetTransform.rotation * controller.Rotation.Value);

    /// <summary>The last entry that fits; the first one if none does.</summary>
    public ConfigForLoader GetConfig(IXrRuntime? headset)
    {
        var name = headset?.Name ?? "";
        for (var i = configs.Length - 1; i >= 0; i--)
            if (name.Contains(configs[i].loaderName ?? "", StringComparison.Ordinal) && configs[i].condition.MeetsCondition) return configs[i];
        return configs.GetElementOrDefault(0);
    }

    public void ApplyConfig(IXrRuntime? headset)
    {
        var offset = GetConfig(headset).controllerModelOffset;
        using var controllers = ListPool<TrackedController>.GetBorrowBlock();
        SceneObject.GetAllInDescendants(controllers.List);
        foreach (var controller in controllers.List)
            if (controller.modelParent.IsAlive()) controller.modelParent.LocalPosition = offset;
    }

    protected override void OnCreated()
    {
        wheelTouchGridAnimator = new AnimatorCache(grabbableWheelConfig.wheelTouchGridAnimator);
        var controllers = new List<TrackedController>();
        SceneObject.GetAllInDescendants(controllers);
        hands = new XRHand[controllers.Count];
        for (var i = 0; i < hands.Length; i++)
        {
            hands[i] = controllers[i].SceneObject.GetOrAdd<XRHand>();
            if (XRSystem.Settings.Alive()?.handExternalVisuals.Alive() is not { } template) continue;
            hands[i].externalVisuals = SceneObject.Instantiate(template, expectedWheelTransform).Get<XRHandExternalVisuals>();
            hands[i].externalVisuals?.SetHandIndex(i);
        }
        _state.lastActiveHand = hands.GetElementOrDefault(hands.Length - 1);
    }
}
