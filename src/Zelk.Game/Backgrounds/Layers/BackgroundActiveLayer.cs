/*
 * Keeps the objects and lighting of one background alive. After Setup or SetupPreview,
 * RecreateIfNeeded gathers each frame what the layer should be built for and calls Recreate when
 * that differs from _createdFor, the state behind many of the properties. Recreate lets go of the
 * old instances and lists the new slots in _objects without placing anything;
 * CreateRequiredObjects then fills or empties those slots by the distance that RecreateIfNeeded
 * stored, so it has to come second. What is let go of but can be pooled waits until OnLateUpdate
 * before it is put away.
 */
using RenderLayer = Zelk.Rendering.Layers.Layer;

namespace Zelk.Backgrounds;

/// <summary>
/// One live background. It finds out itself which of the track's backgrounds it has to hold, and is built anew when
/// that or anything else that it was made for changes.
/// </summary>
public sealed partial class BackgroundActiveLayer : Behaviour
{
    private const int HeightMapSize = 128;

    /// <summary>While the screen is covered before a play, what would take longer stands there a frame later.</summary>
    private const double SecondsPerFrame = 0.003;

    private readonly List<BackgroundObjectInstance> _objects = [];
    private CreatedForData _createdFor = CreatedForData.Default;

    /// <summary>The layer that shows where the track is now.</summary>
    public static BackgroundActiveLayer? MainActive => BackgroundManager.Instance.Alive()?.MainActiveLayer;

    /// <summary>The number of the render layer on which everything in it is drawn.</summary>
    public int ObjectLayer { get; private set; }

    public int HeightMapLayer { get; private set; }

    /// <summary>Shows nothing: only its colouring is of interest.</summary>
    public bool IsPreview { get; private set; }

    public bool IsBeingDestroyed { get; private set; }

    /// <summary>
    /// Speaks for the last call of CreateRequiredObjects alone: Recreate lowers it,
    /// CreateRequiredObjects raises it at its start and lowers it again only when it runs out of
    /// time.
    /// </summary>
    public bool AllInstancesLoaded { get; private set; }

    /// <summary>What rises from the ground is painted here, seen from above.</summary>
    public RenderTexture? HeightMapTex { get; private set; }

    public LightingState? LightMover { get; private set; }

    /// <summary>Everything that was placed stands below it.</summary>
    public Transform? InstancesContainer { get; private set; }

    public TrackTick CurrentTrackTick { get; private set; }

    public float CurrentUnwrappedDistance { get; private set; }

    public BackgroundAtTime LoadedBackground => _createdFor.loadedBackground;

    public Background? Background => _createdFor.loadedBackground.background.Alive();

    public int BackgroundIndex => _createdFor.loadedBackground.index;

    public SphereSizeSettings SphereSizeSettings => _createdFor.sphereSizeSettings;

    public PlayState? PlayState => _createdFor.playState;

    public SplineTrackData? SplineData => _createdFor.splineData;

    public PlayableTrackData? TrackData => _createdFor.trackData;

    public PlayableTrackDataHandle? TrackDataHandle => _createdFor.trackDataHandle;

    /// <summary>
    /// Replacements handed to RecreateIfNeeded win over those that the background brings along.
    /// </summary>
    public BackgroundMaterialReplacements? GetReplacements() =>
        _createdFor.overrideMaterialReplacements ?? _createdFor.loadedBackground.backgroundReplacements;

    /// <summary>
    /// The render layer has to be Layers.Background or the number after it, because
    /// GetBackgroundToHold derives from it whether this layer takes the even or the odd
    /// backgrounds.
    /// </summary>
    public void Setup(RenderLayer layer, RenderLayer heightMapLayer)
    {
        (ObjectLayer, HeightMapLayer) = (layer, heightMapLayer);
        SceneObject.Layer = layer;
        HeightMapTex = new RenderTexture(HeightMapSize, HeightMapSize, TextureFormat.R16F)
        {
            FilterMode = FilterMode.Point,
            WrapMode = WrapMode.Repeat,
        };
        _graveyard = new SceneObject("Graveyard", Transform) { Layer = layer }.Transform;
        // Being inactive, it hides whatever is parked below it.
        _graveyard.SceneObject.SetActive(false);
        InstancesContainer = new SceneObject("Instances", Transform) { Layer = layer }.Transform;
        CreateLightingObject();
    }

    /// <summary>
    /// Makes neither a graveyard nor a container for instances, so CreateRequiredObjects returns
    /// early and AddInstanceToGraveyard refuses whatever it is offered.
    /// </summary>
    public void SetupPreview()
    {
        IsPreview = true;
        (ObjectLayer, HeightMapLayer) = (Layers.Default, Layers.HeightMap);
        CreateLightingObject();
    }

    /// <summary>Every frame: follows the track, and is built anew if it has to be.</summary>
    public void RecreateIfNeeded(
        PlayState? playState, PlayableTrackDataHandle? handle, TrackTick tick,
        BackgroundMaterialReplacements? replacements)
    {
        var track = playState?.TrackData ?? handle?.Data;
        var path = track?.Spline;
        // The path comes from the play if there is one, but the background from the handle if that
        // has data. So a background that the player chose is carried along the path of the song.
        var wanted = new CreatedForData
        {
            loadedBackground = track == null ? default : GetBackgroundToHold(handle?.Data ?? track, tick),
            overrideMaterialReplacements = replacements,
            playState = playState,
            trackData = track,
            trackDataHandle = handle,
            splineData = path,
            splineDataCache = path?.cacheIndex ?? -1,
            sphereSizeSettings = (track?.BackgroundsAtTime).GetFirstElementOrDefault().SphereSizeSettings,
            lyricsEnabled = PlayerSettingsData.Instance!.EnableBackgroundLyricsValue,
            shouldSpawnObjects = DebugOptions.EnableBackgroundChunks,
        };
        // Part of the comparison, so that a background can count as different though the reference
        // to it is the same; -1 stands for none.
        wanted.backgroundChangeCount = wanted.loadedBackground.background.Alive()?.ChangeCount ?? -1;
        // Recreate reads the new background out of _createdFor, so Update has to come before it.
        if (_createdFor.Update(wanted, out var isForced)) Recreate(isForced);
        CurrentTrackTick = tick;
        CurrentUnwrappedDistance = path == null ? 0f : (float)path.GetUnwrappedDistance(tick);
    }

    /// <summary>Every frame: places what belongs to where the track is.</summary>
    public void CreateRequiredObjects()
    {
        AllInstancesLoaded = true;
        if (Background == null || !InstancesContainer.IsAlive()) return;
        var start = Clock.RealNow;
        for (var i = 0; i < _objects.Count; i++)
        {
            // The slot is a struct and this is a copy: changes last only because it is written
            // back at the end of the loop. The paths that skip the writing have changed nothing.
            var slot = _objects[i];
            // Both ends belong to the range: with 10 to 50, an object is still there at 50 and
            // goes just beyond it.
            if (CurrentUnwrappedDistance < slot.minSpawnDistance || CurrentUnwrappedDistance > slot.maxSpawnDistance)
            {
                slot.hasSpawned = false;
                BackgroundAssetInstance.DestroyAssetInstance(slot.instance.Value);
            }
            else if (!(slot.hasSpawned && slot.instance.Value != null) && slot.template.HasAsset())
            {
                // Checked before each placing. If each takes 2 ms, the checks at 0 and 2 ms pass
                // and the one at 4 ms stops, so two are placed; the next frame skips these and
                // goes on with the rest. Outside this game state all are placed at once.
                if (Clock.RealNow - start > SecondsPerFrame && GameStates.SwitchToPlayingTrackOnceLoaded.IsActive())
                {
                    AllInstancesLoaded = false;
                    return;
                }
                InstantiateBackgroundAsset(ref slot.instance, slot.template, GetPointOf(slot), i + 1);
                slot.hasSpawned = true;
            }
            else continue;
            _objects[i] = slot;
        }
    }

    protected override void OnLateUpdate() => ClearTheGraveyard();

    protected override void OnDestroy()
    {
        // Raised first, so that whatever runs during the teardown can already see it.
        IsBeingDestroyed = true;
        Destroy(HeightMapTex);
        HeightMapTex = null;
        Destroy(_skyboxMaterial);
        _backupGroundSettingsScope.ChangeReference(null);
    }

    private void CreateLightingObject() => LightMover = new SceneObject("Light Mover", Transform).Add<LightingState>();

    /// <summary>
    /// Two layers take turns. The one whose turn it isn't holds the neighbour, as long as that has to be loaded.
    /// </summary>
    private BackgroundAtTime GetBackgroundToHold(PlayableTrackData track, TrackTick tick)
    {
        var index = track.GetBackgroundIndexForTick(tick);
        // For index 3 the odd layer holds 3. The even one takes 4 if the tick lies in its loaded
        // range, otherwise 2 on the same condition, otherwise -1, which yields no background. The
        // next one goes before the previous one. This relies on the two render layers having
        // consecutive numbers.
        if (index % 2 != ObjectLayer - Layers.Background)
            index = IsLoadedAt(index + 1) ? index + 1 : IsLoadedAt(index - 1) ? index - 1 : -1;
        return track.BackgroundsAtTime.GetElementOrDefault(index);

        bool IsLoadedAt(int i) => i >= 0 && i < track.BackgroundsAtTime.Count &&
            track.BackgroundsAtTime[i].LoadedTimeRange.ContainsInclusive(tick);
    }

    private void Recreate(bool isForced)
    {
        AllInstancesLoaded = false;
        if (InstancesContainer.IsAlive()) Clear(isForced);
        // Only after Clear, which still needs the old slots to find their instances.
        _objects.Clear();
        if (Background is not { } background) return;
        if (_createdFor.shouldSpawnObjects)
            foreach (var template in background.globalObjects) AddObject(template);
        if (_createdFor.lyricsEnabled > 0) AddObject(BackgroundSystem.Settings.Alive()?.defaultLyricsObject);
    }

    private void Clear(bool isForced)
    {
        // A forced rebuild must not keep old instances for reuse, so pooling is off until this
        // method ends. If it was off already, it stays off.
        using var pooling = AllowPooling.SetValue(AllowPooling && !isForced);
        foreach (var slot in _objects) BackgroundAssetInstance.DestroyAssetInstance(slot.instance.Value);
        // Catches what stands in the container without a slot. It runs backwards because a child
        // that leaves shifts only those behind it, which have been dealt with.
        for (var i = InstancesContainer!.ChildCount - 1; i >= 0; i--)
        {
            var child = InstancesContainer.GetChild(i);
            BackgroundAssetInstance.DestroyAssetInstance(child.Get<BackgroundAssetInstance>());
            if (isForced) Destroy(child.SceneObject);
        }
        // With no new background nothing will be taken back in this frame, so the waiting
        // instances are put away at once.
        if (Background == null) ClearTheGraveyard();
    }

    /// <summary>
    /// The widest possible range means that the distance never removes the object, and together
    /// with the negative time it tells GetPointOf to use the origin. A template without an asset
    /// gets no slot.
    /// </summary>
    private void AddObject(SceneObjectAssetReference? template)
    {
        if (!template.HasAsset()) return;
        _objects.Add(new BackgroundObjectInstance
        {
            template = TrackDataHandle.GetResolvedTemplate(template, null),
            time = -1f,
            minSpawnDistance = float.MinValue,
            maxSpawnDistance = float.MaxValue,
        });
    }

    private OrientedScaledPoint GetPointOf(in BackgroundObjectInstance slot)
    {
        var isAtOrigin = slot is { time: < 0f, minSpawnDistance: float.MinValue };
        var place = isAtOrigin ? Vector3.Zero : SplineData.GetUnwrappedPoint(slot.time).position;
        return new OrientedScaledPoint(place, Quaternion.Identity).WrappedAroundSphere(SphereSizeSettings);
    }

    private void InstantiateBackgroundAsset(
        ref BackgroundAssetInstance.Reference reference, SceneObjectAssetReference? template,
        in OrientedScaledPoint localPoint,
        int localIndex) =>
        BackgroundAssetInstance.InstantiateBackgroundAsset(
            ref reference,
            new SpawnState(this, template, null, null, InstancesContainer, localIndex, false, -1f, localPoint));
}
