namespace Zelk.Chart;

/// <summary>
/// A list of songs: the main one, the tutorials, a pack, the player's own. Menus go on showing the songs it had until all
/// new ones are loaded and sorted.
/// </summary>
[StoredType("TrackList")]
public partial class TrackList : DataAsset
{
    /// <summary>The song by which players set their latency.</summary>
    public const int CALIBRATION_ID = 99002;

    /// <summary>The song that shows the note colours.</summary>
    public const int COLORPREVIEW_ID = 99003;

    public List<TrackInfoAssetReference> tracks = [];

    /// <summary>The short name of a pack; empty for the built-in lists.</summary>
    public string dlcNickname = "";

    /// <summary>The product of a pack in the store.</summary>
    public string skuId = "";

    /// <summary>How the songs of a pack are numbered; empty for a text of the pack's name.</summary>
    public string numberFormatTranslationKey = "";
    public EndlessTrackSegmentCollection? endlessTrackSegmentCollection;

    // Each of these is borrowed once for every place it has in a list.
    private readonly List<MetadataHandle> _metadataHandles = [];
    private readonly List<MetadataHandle> _loadingMetadataHandles = [];
    private readonly UnorderedArray<MetadataHandle> _stillLoadingHandles = new();
    private string? _foundNumberFormat;

    /// <summary>Raised when other songs are shown.</summary>
    public static event Action<TrackList>? OnLoadedHandlesChanged;

    /// <summary>The songs in order, as menus show them.</summary>
    public IReadOnlyList<MetadataHandle> Handles => _metadataHandles;

    /// <summary>Grows whenever other songs are shown.</summary>
    public int ChangeCount { get; private set; } = 1;

    /// <summary>Makes the list load and sort its songs anew.</summary>
    public bool RequiredMetadataRebuild { get; set; }

    /// <summary>The key of the text in which the numbers of these songs are shown; empty without one.</summary>
    public string NumberFormatTranslation
    {
        get
        {
            if (numberFormatTranslationKey.IsNotNullOrEmpty()) return numberFormatTranslationKey;
            if (_foundNumberFormat != null || TranslationSystem.Instance is not { } texts) return _foundNumberFormat ?? "";
            var key = "TrackNumberFormat_" + dlcNickname;
            return _foundNumberFormat = texts.GetTranslationLookup(key, false).IsValid ? key : "";
        }
    }

    public bool IsDoneLoading()
    {
        Update();
        return !_isRebuilding;
    }

    public bool AreFilteredHandlesLoaded() => _metadataHandles.Count > 0;

    public MetadataHandle? GetTrackById(int trackId)
    {
        UpdateHandles();
        foreach (var handle in _metadataHandles)
            if (handle.TrackInfoMetadata?.trackId == trackId) return handle;
        return null;
    }

    public virtual void ClearOnShutdown()
    {
        _metadataHandles.Clear();
        RequiredMetadataRebuild = true;
    }

    public virtual void Update()
    {
        using var profiler = ProfilerBlock.Start("TrackList.Update");
        UpdateHandles();
    }
}
