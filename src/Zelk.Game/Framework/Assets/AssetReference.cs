namespace Zelk.Framework;

/// <summary>
/// Names a piece of content that is loaded when somebody needs it: by its GUID, or, in one of the player's own files,
/// by its name there. Loading is up to an <see cref="AssetScope"/>; the reference only tells how far it is.
/// </summary>
public class AssetReference : IStoredCallbacks
{
    /// <summary>Stands in place of a bundle for what lies in a player's own file.</summary>
    public const string CustomBundleName = "CUSTOM";

    public string bundle = "";
    public string assetName = "";
    public string m_guid = "";

    /// <summary>The player's file that holds the asset.</summary>
    [NotStored] public IMultiAssetSaveFile? customFile;

    private AssetReferenceMapping? _mapping;

    public AssetReference()
    {
    }

    public AssetReference(AssetReference? other)
    {
        if (other == null) return;
        (bundle, assetName, m_guid, customFile) = (other.bundle, other.assetName, other.m_guid, other.customFile);
    }

    /// <summary>Old references hold a bundle and a name; the first question turns them into a GUID for good.</summary>
    public string Guid
    {
        get
        {
            if (m_guid.IsNotNullOrEmpty()) return m_guid;
            if (bundle.IsNullOrEmpty() || assetName.IsNullOrEmpty() || bundle == CustomBundleName) return "";
            m_guid = AssetBundleSystem.RemapBundleAndAssetNameToGuid(bundle, assetName);
            bundle = assetName = "";
            return m_guid;
        }
        set
        {
            if (m_guid == value) return;
            m_guid = value;
            if (value != "") bundle = assetName = "";
        }
    }

    public string Bundle => Mapping?.bundle ?? bundle;

    public string AssetName => Mapping?.assetName ?? assetName;

    public bool IsCustomFile => customFile != null;

    public virtual Type ReferencedType => typeof(EngineObject);

    /// <summary>Nothing more will come: it is there, it has failed, or nobody wants it.</summary>
    public bool IsDoneLoading => GetAssetHandle() is not { } handle || handle.IsLoaded || handle.HasError;

    public bool IsLoaded => GetAssetHandle() is { IsLoaded: true };

    public bool HasError => GetAssetHandle() is { HasError: true };

    public bool HasRequestedHandle => GetAssetHandle() != null;

    /// <summary>The asset while somebody keeps it loaded.</summary>
    public EngineObject? LoadedObject => GetAssetHandle() is { IsLoaded: true } handle ? handle.Asset : null;

    private AssetReferenceMapping? Mapping
    {
        get
        {
            var guid = Guid;
            if (_mapping == null || _mapping.guid != guid) _mapping = AssetReferenceMappings.GetMappingForGUID(guid);
            return _mapping;
        }
    }

    public AssetReferenceKey GetReferenceKey() => new(Guid, Bundle, AssetName, ReferencedType, customFile?.FileId ?? 0);

    /// <summary>The handle that somebody else has asked for; none is made here.</summary>
    public IAssetHandle? GetAssetHandle() => AssetLoadingSystem.Instance?.GetAssetHandle(this);

    /// <summary>Names another asset. Who holds the old one moves on with its scope's next change.</summary>
    public void ChangeAssetSource(string newBundle, string newAssetName, string guid)
    {
        if (Bundle == newBundle && AssetName == newAssetName && Guid == guid) return;
        Guid = guid;
        (bundle, assetName) = (newBundle, newAssetName);
        customFile?.MarkDirty();
    }

    /// <summary>Makes the one loader of this asset, for the loading system.</summary>
    public virtual IAssetHandle CreateHandle() => new AssetHandle<EngineObject>(this);

    public void OnBeforeSerialize()
    {
    }

    public void OnAfterDeserialize()
    {
        if (m_guid.IsNullOrEmpty() && bundle == CustomBundleName &&
            SaveDataFileCommon.CurrentDeserialisingSaveDataFile is IMultiAssetSaveFile file) customFile = file;
    }

    /// <summary>The same asset, whatever kind of reference names it.</summary>
    public static bool Equals(AssetReference? a, AssetReference? b)
    {
        if (ReferenceEquals(a, b)) return true;
        if (a == null || b == null) return false;
        if (a.Guid != "" || b.Guid != "") return a.Guid == b.Guid;
        if (a.assetName != b.assetName || a.bundle != b.bundle) return false;
        return a.bundle != CustomBundleName || (a.customFile != null && ReferenceEquals(a.customFile, b.customFile));
    }

    public override string ToString() =>
        $"{Bundle}/{AssetName}({customFile?.FileNameNoExtension ?? $"{ReferencedType.Name} {m_guid}"})";
}
