namespace Zelk.Backgrounds;

/// <summary>The world round the track.</summary>
[StoredType("Background")]
public class Background : LoadingHandleDataAsset
{
    private const float NoScale = 0.001f;
    private const float DefaultXScale = 2f;

    /// <summary>The sphere round which the flat world is bent.</summary>
    public float wrapAroundSphereOfSize;
    [Stored] private float _sphereXScale = 0f;

    /// <summary>Placed once wherever the background shows.</summary>
    public SceneObjectAssetReference[] globalObjects = [];

    public BackgroundMaterialReplacementSettings[] backgroundMaterialReplacements = [];

    /// <summary>Taken where the track gives no colouring.</summary>
    public FacetedGroundSettingsAssetReference? defaultColourSettings;
    public bool lowerGameplayResolutionIfNeeded;

    private readonly Dictionary<string, Mesh> _meshCache = [];
    private SphereSizeSettings _meshCacheIsForSettings;

    public float SphereXScale
    {
        get => MathF.Abs(_sphereXScale) <= NoScale ? DefaultXScale : _sphereXScale;
        set => _sphereXScale = value;
    }

    /// <summary>What has to be loaded before it can show. The caller returns the list to its pool.</summary>
    public virtual List<AssetReference> GetDependantAssets(PlayableTrackDataHandle handle)
    {
        var needed = ListPool<AssetReference>.Borrow();
        foreach (var template in globalObjects) Add(handle.GetResolvedTemplate(template, null));
        foreach (var replacement in backgroundMaterialReplacements) Add(replacement.materialAssetReference);
        if (defaultColourSettings.HasAsset()) needed.Add(defaultColourSettings);
        Add(handle.GetResolvedTemplate(BackgroundSystem.Settings.Alive()?.defaultLyricsObject, null));
        return needed;

        void Add(AssetReference? reference)
        {
            if (reference.HasAsset()) needed.Add(reference);
        }
    }

    /// <summary>Meshes that were bent for one size of sphere.</summary>
    public Dictionary<string, Mesh> GetMeshCache(SphereSizeSettings settings)
    {
        if (!_meshCacheIsForSettings.IsAbout(settings)) UnloadMeshCache();
        _meshCacheIsForSettings = settings;
        return _meshCache;
    }

    public void UnloadMeshCache()
    {
        foreach (var mesh in _meshCache.Values) Destroy(mesh);
        _meshCache.Clear();
    }

    public override void SignalChange()
    {
        base.SignalChange();
        UnloadMeshCache();
    }
}
