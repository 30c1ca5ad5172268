namespace AssetBundles;

/// <summary>A folder of the content that somebody needs, on its way to where assets can be loaded from it.</summary>
public sealed class ManagedAssetBundle(string assetBundleName, AssetBundleDownloadOperation loadOperation)
{
    // Those that its own files refer to first, then those that they need in turn.
    private readonly List<ManagedAssetBundle> _dependencies = [];
    private ContentBundle? _assetBundle;
    private ContentLoad? _allAssets;
    private State _state;

    public string AssetBundleName { get; } = assetBundleName;

    public BundleLoadType BundleLoadType { get; } = AssetBundleManager.GetWantedBundleLoadType(assetBundleName);

    /// <summary>Why nothing will ever be loaded from it; empty while all is well.</summary>
    public string Error { get; private set; } = "";

    public bool CanRequestAssets => _state == State.Loaded;

    /// <summary>Files are being read or fetched.</summary>
    public bool IsLoading => _state is State.LoadingAssetBundle or State.LoadingPermanentAssets;

    public float Progress => _assetBundle == null ? loadOperation.Progress : 1f;

    /// <summary>As long as it can't be loaded from.</summary>
    public void Update()
    {
        Open();
        if (_state == State.CheckingDependenciesReady && AllDependenciesReady()) LoadPermanentAssets();
        if (_state == State.LoadingPermanentAssets && _allAssets!.IsDone) _state = State.Loaded;
    }

    /// <summary>Begins to load one of its assets.</summary>
    public ContentLoad AssetLoadRequest(string guid, Type type) => _assetBundle!.LoadAsync(guid, type);

    public override string ToString() => $"{AssetBundleName} ({_state})";

    private void Open()
    {
        if (_state != State.LoadingAssetBundle || !AssetBundleManager.UpdateInProgressOperation(loadOperation)) return;
        if (loadOperation.Error != "")
        {
            Fail(loadOperation.Error);
            return;
        }
        _assetBundle = loadOperation.AssetBundle;
        foreach (var guid in loadOperation.Links)
            if (AssetReferenceMappings.GetMappingForGUID(guid) is { } link && link.bundle != AssetBundleName)
                _dependencies.AddUnique(AssetBundleManager.LoadAssetBundle(link.bundle));
        _state = State.CheckingDependenciesReady;
    }

    private bool AllDependenciesReady()
    {
        for (var i = 0; i < _dependencies.Count; i++)
        {
            var needed = _dependencies[i];
            needed.Open();
            if (needed.Error != "") Fail($"it needs {needed.AssetBundleName}: {needed.Error}");
            if (needed.Error != "" || needed._assetBundle == null) return false;
            foreach (var further in needed._dependencies) _dependencies.AddUnique(further);
        }
        return true;
    }

    private void LoadPermanentAssets()
    {
        if (BundleLoadType == BundleLoadType.Transient)
        {
            _state = State.Loaded;
            return;
        }
        _allAssets = _assetBundle!.LoadAllAsync();
        _state = State.LoadingPermanentAssets;
    }

    private void Fail(string error)
    {
        (Error, _state) = (error, State.Error);
        Log.Warning($"Nothing can be loaded from {AssetBundleName}: {error}");
    }

    private enum State
    {
        LoadingAssetBundle = 0,
        CheckingDependenciesReady = 1,
        LoadingPermanentAssets = 2,
        Loaded = 4,
        Error = 5,
    }
}
