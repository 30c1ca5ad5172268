/*
 * Drives the background layers from one call per frame, UpdateBackgroundChunks. It first settles
 * which handle, track data and tick count, since the menu, a track being loaded or the player's
 * own choice may take the place of the song. From these it derives the main layer, lets the layers
 * rebuild, updates their lighting and finally has them place their objects. CreateInstance has to
 * run first, as it makes the three layers in the order that the choice of the main one relies on.
 */
namespace Zelk.Backgrounds;

/// <summary>
/// Owns the live backgrounds: two layers that take turns, so that the next background is ready before it shows, and one
/// for the preview. Once a frame it decides whose background they show.
/// </summary>
public sealed partial class BackgroundManager : Behaviour
{
    private const float HeadsetMenuScale = 0.125f;

    private readonly List<BackgroundActiveLayer> _activeLayers = [];
    /// <summary>
    /// Either 0 or 1, so the preview, third in the list, is never the main layer.
    /// </summary>
    private int _mainLayerIndex;
    private PlayableTrackData? _preparedFor;

    static BackgroundManager() => StaticState.OnReset(static () =>
    {
        Instance = null;
        DummySetups.Clear();
    });

    public static BackgroundManager? Instance { get; private set; }

    public static BackgroundAtTime LoadedBackground => Instance.Alive()?.MainActiveLayer?.LoadedBackground ?? default;

    public static SphereSizeSettings CurrentSphereSizeSettings => LoadedBackground.SphereSizeSettings;

    public static bool IsUsingWorldSelectBackground => Track.IsInWorldMenu;

    public IReadOnlyList<BackgroundActiveLayer> ActiveLayers => _activeLayers;

    public BackgroundActiveLayer? MainActiveLayer =>
        _activeLayers.Count == 0 ? null : _activeLayers[_mainLayerIndex % _activeLayers.Count];

    /// <summary>A play doesn't begin before this holds.</summary>
    public bool IsLoaded => _activeLayers.TrueForAll(static layer => layer.AllInstancesLoaded);

    public bool MultipleBackgroundsActive => _activeLayers.Count(static layer => layer.Background != null) > 1;

    /// <summary>Once; later calls do nothing.</summary>
    public static void CreateInstance()
    {
        if (Instance.IsAlive()) return;
        Instance = new SceneObject("Background Manager").Add<BackgroundManager>();
        // The place in the list has to match the parity that the layer holds: the first takes even
        // backgrounds, the second odd ones.
        Instance.CreateLayer().Setup(Layers.Background, Layers.HeightMap);
        Instance.CreateLayer().Setup(Layers.Background2, Layers.HeightMap2);
        Instance.CreateLayer().SetupPreview();
    }

    /// <summary>A template has changed.</summary>
    public void SignalSceneObjectChange(SceneObject template)
    {
        foreach (var layer in _activeLayers) layer.RemoveSceneObjectCache(template);
    }

    /// <summary>Every frame, after the play has moved on.</summary>
    public void UpdateBackgroundChunks(PlayableTrackDataHandle? trackHandle, PlayState? playState)
    {
        // A play without track data counts as none, so that data and tick come from the handle.
        if (playState?.TrackData == null) playState = null;
        BorrowDummyHandles();
        var handle = ChooseHandle(trackHandle, ref playState);
        var data = playState?.TrackData ?? handle?.Data;
        // Read before UseBackgroundOfPlayer swaps handle and data, so the tick remains that of the
        // song.
        var tick = playState?.CurrentTrackTick ?? (data?.TrackDataSections).GetFirstElementOrDefault().StartTick;
        var replacements = UseBackgroundOfPlayer(ref handle, ref data);
        // Once for each change of track, not each frame, and only where there is more than one
        // background.
        if (data is { BackgroundsAtTime.Count: > 1 } && !ReferenceEquals(data, _preparedFor)) FacetedGroundMesh.Prepare(data);
        _preparedFor = data;

        // Background 5 is shown by layer 1. Without data the last choice stands.
        if (data != null) _mainLayerIndex = data.GetBackgroundIndexForTick(tick) % 2;
        foreach (var layer in _activeLayers)
            if (layer.IsPreview) layer.RecreateIfNeeded(null, _previewMenuHandle, tick, replacements);
            else layer.RecreateIfNeeded(playState, handle, tick, replacements);
        using (ProfilerBlock.Start("Update Lighting"))
        {
            // The main layer's lighting has to be up to date before it is applied.
            foreach (var layer in _activeLayers) layer.UpdateBackgroundLighting();
            MainActiveLayer?.ApplyLightingSettings();
        }
        using (ProfilerBlock.Start("CreateRequiredChunks"))
            foreach (var layer in _activeLayers) layer.CreateRequiredObjects();
    }

    protected override void OnDestroy()
    {
        if (Instance == this) Instance = null;
        ReturnDummyHandles();
    }

    private BackgroundActiveLayer CreateLayer()
    {
        var layer = new SceneObject($"Active Layer {_activeLayers.Count}", Transform).Add<BackgroundActiveLayer>();
        _activeLayers.Add(layer);
        return layer;
    }

    /// <summary>
    /// Clears the play in the menu and during loading; otherwise its track and tick would win over
    /// those of the returned handle. The menu goes before loading.
    /// </summary>
    private PlayableTrackDataHandle? ChooseHandle(PlayableTrackDataHandle? trackHandle, ref PlayState? playState)
    {
        var isInMenu = IsUsingWorldSelectBackground;
        var scale = isInMenu && CanCreateDummyBackground && XRSystem.Connected ? HeadsetMenuScale : 1f;
        // Set in each call, so that leaving the menu brings the full size back.
        Transform.LocalScale = new Vector3(scale);
        if (isInMenu)
        {
            playState = null;
            UpdateWorldMenuHandle();
            return _worldMenuHandle;
        }
        if (!GameStates.LoadIntoPlayingGameState.IsActive()) return trackHandle;
        playState = null;
        // Its world is built meanwhile.
        return GameStates.LoadIntoPlayingGameState!.Handle ?? trackHandle;
    }
}
