namespace Zelk.Backgrounds;

/// <summary>
/// The ground: a field of tiles that rise and fall with height maps and with what moves above it. The mesh stands
/// still; every few steps it jumps after the player, and the shader does the rest.
/// </summary>
public sealed partial class FacetedGroundMesh : BackgroundBehaviour
{
    /// <summary>The material of a ground that shows the spectrum has it.</summary>
    public const string SpectrumKeyword = "USE_SPECTRUM_DATA";

    /// <summary>So much of the ground stays behind the player.</summary>
    private const float KeptBehind = 8f;

    private static readonly List<FacetedGroundMesh> ActiveGrounds = [];

    // Tiles across and along, before the quality is taken into account.
    public int countX, countY;
    public float scale = 0.5f;
    public bool layoutAsSquares;

    /// <summary>Shows the spectrum of the music.</summary>
    public bool useSpectrumData;
    public FacetedGroundSettings? defaultSettings;
    public TessellationPatternType pattern;

    /// <summary>How much smaller the tops of the tiles are, from 0 to 1, and how high.</summary>
    public float shapeInset, shapeDefaultHeight;

    private Material? _originalMaterial, _createdMaterial;
    private MeshFilter? _meshFilter;
    private MeshRenderer? _meshRenderer;
    private CachedMesh? _cachedMesh;

    static FacetedGroundMesh() => StaticState.OnReset(ActiveGrounds.Clear);

    /// <summary>Looks down on the ground. It never draws by itself.</summary>
    public Camera? HeightmapCamera { get; private set; }

    public bool CanCreate => SpawnedInGameScene && DebugOptions.EnableFacetedGroundMesh;

    public bool EnableCamera => CanCreate && _createdMaterial.IsAlive();

    private bool IsXR => PlayState is { SetupParameters.isXR: true };

    private XRSystemSettings? Headset => IsXR ? XRSystem.Settings : null;

    /// <summary>Lower quality has fewer and larger tiles on the same ground.</summary>
    public CachedMeshSettings MeshSettings
    {
        get
        {
            var quality = GraphicsSettingsDataStore.Instance?.BackgroundQualityLevel switch
            {
                0 => 0.25f,
                1 => 0.5f,
                _ => 1f,
            };
            return new CachedMeshSettings
            {
                CountX = (quality * countX).RoundToInt(),
                CountY = ((Headset?.groundForwardSizeScale ?? 1f) * quality * countY).RoundToInt(),
                Scale = scale / quality,
                YOffset = BackgroundSystem.Settings.Alive()?.GroundForwardOffset ?? -4f,
                LayoutAsSquares = layoutAsSquares,
                UseSpectrumData = useSpectrumData,
                pattern = pattern,
                ShapeInset = shapeInset,
                ShapeDefaultHeight = shapeDefaultHeight,
                sphereSizeSettings = GetSphereSizeSettings(),
            };
        }
    }

    /// <summary>Builds the meshes of all worlds through which a track leads, before it begins.</summary>
    public static void Prepare(PlayableTrackData track)
    {
        var sphere = track.BackgroundsAtTime.GetFirstElementOrDefault().SphereSizeSettings;
        foreach (var shown in track.BackgroundsAtTime)
            foreach (var template in shown.background.Alive()?.globalObjects ?? [])
                if (template.GetLoadedAsset().Alive()?.FindInDescendants<FacetedGroundMesh>(inactiveToo: true) is { } ground)
                    CachedMesh.GetMeshForSettings(ground.MeshSettings with { sphereSizeSettings = sphere });
    }

    /// <summary>Appends the grounds that are alive.</summary>
    public static void GetActiveHeightMaps(List<FacetedGroundMesh> list)
    {
        foreach (var ground in ActiveGrounds)
            if (ground.IsAlive() && ground.behaviourActivationState.IsActivatedOrIsActivating()) list.Add(ground);
    }

    public static FacetedGroundMesh? GetActiveInstanceForLayer(BackgroundActiveLayer? layer)
    {
        for (var i = ActiveGrounds.Count - 1; i >= 0; i--)
        {
            var ground = ActiveGrounds[i];
            if (!ground.IsAlive() || !ground.behaviourActivationState.IsActivatedOrIsActivating())
                ActiveGrounds.RemoveAt(i);
            else if (ground.BackgroundLayer == layer) return ground;
        }
        return null;
    }

    /// <summary>What stands there is painted on the ground where the player is.</summary>
    public Vector3 GetPositionInFromOfCamera() => BackgroundLayer.Alive() is { } layer && _cachedMesh != null
        ? new Vector3(0f, _cachedMesh.Settings.VerticalScale * layer.CurrentUnwrappedDistance, 0f)
        : Vector3.Zero;

    protected override void OnActivatingBackgroundAsset()
    {
        UpdateGroundMesh();
        ActiveGrounds.Add(this);
    }

    protected override void OnDeactivatingBackgroundAsset() => ActiveGrounds.Remove(this);

    protected override void OnLateUpdate() => UpdateGroundMesh();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Destroy(_createdMaterial);
    }

    private void UpdateGroundMesh()
    {
        UpdateCameraState();
        if (!CanCreate)
        {
            RemoveGroundMesh();
            return;
        }
        // Nobody may have shown this ground for so long that its mesh is gone.
        if (_cachedMesh != null && (!_cachedMesh.Mesh.IsAlive() || !_cachedMesh.Settings.Equal(MeshSettings)))
        {
            _cachedMesh = null;
            Destroy(_createdMaterial);
            _createdMaterial = null;
        }
        if (!_createdMaterial.IsAlive()) CreateGroundMesh();
        if (_createdMaterial.IsAlive() && _cachedMesh != null && BackgroundLayer.Alive() is { } layer)
            ShowGround(layer, _createdMaterial, _cachedMesh);
    }

    private void CreateGroundMesh()
    {
        if (BackgroundLayer.Alive() is not { } layer) return;
        SetUpCamera(layer);
        _meshFilter = SceneObject.GetOrAdd<MeshFilter>();
        _meshRenderer = SceneObject.GetOrAdd<MeshRenderer>();
        _originalMaterial = _originalMaterial.Alive() ?? _meshRenderer.SharedMaterial.Alive();
        _meshRenderer.Enabled = _originalMaterial != null;
        _meshFilter.SharedMesh = null;
        if (_originalMaterial == null) return;

        _cachedMesh = CachedMesh.GetMeshForSettings(MeshSettings);
        _createdMaterial = new Material(_originalMaterial);
        _createdMaterial.SetTexture(HeightMap2Id, HeightmapCamera.IsAlive() ? layer.HeightMapTex : null);
        _meshFilter.SharedMesh = _cachedMesh.Mesh;
        _meshRenderer.SharedMaterial = _createdMaterial;
        UpdateCameraState();
    }

    private void RemoveGroundMesh()
    {
        if (_meshRenderer.IsAlive() && _createdMaterial.IsAlive())
        {
            _meshRenderer.Enabled = false;
            _meshRenderer.SharedMaterial = _originalMaterial;
            Destroy(_createdMaterial);
            _createdMaterial = null;
        }
        if (_meshFilter.IsAlive()) _meshFilter.SharedMesh = null;
    }

    private void SetUpCamera(BackgroundActiveLayer layer)
    {
        var root = BackgroundAssetInstance.Alive()?.SceneObject ?? SceneObject;
        HeightmapCamera = root.FindInDescendants<Camera>(inactiveToo: true);
        if (HeightmapCamera is not { } camera) return;
        camera.Depth = -10f;
        (camera.Orthographic, camera.OrthographicSize) = (true, 0.5f);
        camera.TargetTexture = layer.HeightMapTex;
        camera.CullingMask = 1u << layer.HeightMapLayer;
        camera.Enabled = false;
        camera.SceneObject.SetActive(false);
    }

    private void UpdateCameraState() => HeightmapCamera.Alive()?.SceneObject.SetActive(EnableCamera);
}
