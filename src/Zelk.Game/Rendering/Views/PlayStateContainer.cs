namespace Zelk.Rendering;

/// <summary>
/// One player's part of the scene: camera, wheel, track, display. Plays borrow one from a pool; what was built for one
/// play serves the next.
/// </summary>
public partial class PlayStateContainer : Component
{
    private const int Slots = 7;
    private const int FirstContainerBit = 10;
    private const int FirstSlotBit = 17;
    private static int _totalCreated;

    /// <summary>Never draws: it holds the pose and the lens for a player beside the first.</summary>
    public Camera? playerCamera;
    public Transform? cameraContainer;
    public Transform? wheelContainer;

    /// <summary>Wheel and track hang on it.</summary>
    public Transform? wheelCenter;
    public Transform? trackSkinContainer;
    public Transform? trackerShipContainer;
    public Transform? hudContainer;
    public Transform? trackCanvasContainer;
    public Transform? tutorialNoteVisualsContainer;
    public HoldNoteEdgeStrips? holdNoteEdgeStrips;
    public MeshRenderer? beatTouchesVisualQuad, wheelTouchesVisualQuad, pauseButtonVisualQuad;

    [NotStored] private TrackRenderingState? _autoCreatedTrackState, _assignedTrackState;

    static PlayStateContainer() => StaticState.OnReset(static () => _totalCreated = 0);

    /// <summary>Whose play it shows; none in the pool.</summary>
    [field: NotStored] public PlayState? PlayState { get; private set; }

    [field: NotStored] public WheelVisuals? WheelVisuals { get; private set; }

    [field: NotStored] public SplineRenderer? SplineRenderer { get; private set; }

    [field: NotStored] public DomeHud? Hud { get; private set; }

    public Camera? PlayerCamera => playerCamera;

    /// <summary>Its facing is that of the wheel.</summary>
    public Transform? WheelCenter => wheelCenter;

    /// <summary>
    /// One bit that is this container's, and the number of the projection that its objects are seen through.
    /// </summary>
    [field: NotStored] public uint RenderingLayerMask { get; private set; }

    /// <summary>The picture on the track. Several players can share one.</summary>
    public TrackRenderingState TrackRenderingState
    {
        get => _assignedTrackState ?? (_autoCreatedTrackState ??= TrackRenderingState.Get());
        set
        {
            TrackRenderingState.Release(ref _autoCreatedTrackState);
            _assignedTrackState = value;
        }
    }

    /// <summary>Null when the tuning names no template: then the play has no picture.</summary>
    public static PlayStateContainer? GetContainer(PlayState playState)
    {
        if (GameplayVariables.Instance.playStateContainerTemplate.Alive() is not { } template) return null;
        var instance = ZelkPrePooler.Instance is { } pooler
            ? pooler.GetPooledInstance(template)
            : SceneObject.Instantiate(template);
        if (instance?.Get<PlayStateContainer>() is not { } container) return null;
        container.PlayState = playState;
        container.EnsureMask();
        container.ScaleForHeadset(playState);
        container.holdNoteEdgeStrips.Alive()?.SetupForPlayState(playState);
        // Where nothing is counted in, the beats of a song that stands would stay lit.
        container.countdownAnimation.Alive()?.SceneObject.SetActiveIfNeeded(playState.IsCountedIn);
        container.SceneObject.SetActive(true);
        container.LoadHud(playState);
        return container;
    }

    /// <summary>
    /// Builds a part of what the next play will borrow, if something is missing: for who waits anyway, so that no frame has to do
    /// it all.
    /// </summary>
    public static void BuildNext()
    {
        if (ZelkPrePooler.Instance is not { } pooler || GameplayVariables.Instance.playStateContainerTemplate.Alive() is not { } template) return;
        if (pooler.GetPooledInstance(template)?.Get<PlayStateContainer>() is not { } container) return;
        container.BuildPart();
        pooler.ReturnToPool(template, container.SceneObject);
    }

    /// <summary>Puts wheel, camera and ship on the path, at the play's time.</summary>
    public void UpdateTransforms()
    {
        if (PlayState is not { } playState) return;
        var spline = playState.TrackData?.Spline;
        var time = (double)(float)playState.GetMusicTime();
        var distance = spline.GetTraveledDistanceForTime(time);
        wheelContainer.SetWorldOrientedPoint(spline.GetPoint(time, playState));
        cameraContainer.SetWorldOrientedPoint(At(distance - GameplayVariables.Instance.cameraSplineOffset));
        if (!trackerShipContainer.IsAlive()) return;
        trackerShipContainer.SetWorldOrientedPoint(At(distance + SplineRenderer.Length));
        trackerShipContainer.SceneObject.SetActive(playState.PreviewState != PreviewState.Preview);

        OrientedPoint At(double traveled) => spline.GetPoint(spline.GetTimeForTraveledDistance(traveled), playState);
    }

    public void Return()
    {
        ReturnPrompts();
        UnloadVisuals();
        Hud.Alive()?.Return();
        Hud.Alive()?.SceneObject.SetActive(false);
        TrackRenderingState.ClearTrackTexture();
        PlayState = null;
        TrackRenderingState.Release(ref _autoCreatedTrackState);
        // Whoever plays here next may be alone.
        _assignedTrackState = null;
        if (ZelkPrePooler.Instance is { } pooler)
            pooler.ReturnToPool(GameplayVariables.Instance.playStateContainerTemplate, SceneObject);
        else Destroy(SceneObject);
    }

    /// <summary>
    /// Gives everything of this player below an object the player's mask. Prompts have one of their own.
    /// </summary>
    public static void AssignRenderLayer(Transform toTransform, uint renderMask)
    {
        if (toTransform.Get<TutorialNoteVisual>() is not null) return;
        var layer = toTransform.SceneObject.Layer;
        if (layer == Layers.Wheel || layer == Layers.Track || layer == Layers.TrackTexture || layer == Layers.Hud)
        {
            if (toTransform.Get<IRenderMaskAssignable>() is { } text) text.SetRenderingLayerMask(renderMask);
            if (toTransform.Get<Renderer>() is { } renderer) renderer.RenderingLayerMask = renderMask;
        }
        for (var i = 0; i < toTransform.ChildCount; i++) AssignRenderLayer(toTransform.GetChild(i), renderMask);
    }

    private void ScaleForHeadset(PlayState playState)
    {
        var scale = 1f;
        if (XRSystem.Connected && XRSystem.Settings is { } headset)
            scale = playState.PreviewState == PreviewState.Preview ? headset.PreviewWheelScale : headset.playStateScale;
        if (wheelContainer.IsAlive()) wheelContainer.LocalScale = new Vector3(scale);
        if (trackerShipContainer.IsAlive()) trackerShipContainer.LocalScale = new Vector3(scale);
    }

    private void EnsureMask()
    {
        if (RenderingLayerMask != 0) return;
        var slot = (_totalCreated++).Repeat(Slots);
        RenderingLayerMask = 1u << (FirstContainerBit + slot) | (uint)(slot + 1) << FirstSlotBit;
    }

    private void BuildPart()
    {
        if (RenderingLayerMask == 0)
        {
            // It was only made in this frame.
            EnsureMask();
            TrackPlaybackSystem.Instance?.PreparePlaybackHandle();
        }
        else if (!Hud.IsAlive()) MakeAwake(MakeHud);
        else if (!Hud.IsPrepared) MakeAwake(Hud.Prepare);
        else if (!WheelVisuals.IsAlive()) MakeAwake(BuildVisuals);
        else if (!TrackRenderingState.HasTrackTexture) TrackRenderingState.EnsureTrackTexture(playerCount: 1);
        else SplineRenderer.Alive()?.UpdateMeshBuffers();
    }

    /// <summary>So that what is made wakes now, and not when the play begins.</summary>
    private void MakeAwake(Action make)
    {
        SceneObject.SetActive(true);
        make();
    }

    private void MakeHud()
    {
        if (!Hud.IsAlive() && hudContainer.IsAlive() &&
            BuildSettingsAssetForSku<BuildSettingsZu>.Instance?.domeTemplate.Alive() is { } template)
            Hud = SceneObject.Instantiate(template, hudContainer).FindInDescendants<DomeHud>(inactiveToo: true);
    }

    private void LoadHud(PlayState playState)
    {
        MakeHud();
        if (playState.playerIndex == 0) TrackRenderingState.EnsureTrackTexture(playState);
        if (Hud.Alive() is { } hud)
        {
            hud.Init(playState);
            hud.SceneObject.Layer = Layers.Hud;
            foreach (var below in hud.Transform.AllChildrenTransformsRecursive()) below!.SceneObject.Layer = Layers.Hud;
            hud.SceneObject.SetActive(true);
        }
        if (playerCamera.IsAlive())
        {
            playerCamera.Transform.SetLocalPose(MainCamera.DefaultPosition, MainCamera.DefaultRotation);
            playerCamera.FieldOfView = GameplayVariables.Instance.camFieldOfView;
            playerCamera.Enabled = false;
        }
        AssignRenderLayer(Transform, RenderingLayerMask);
    }
}
