namespace Zelk.Chart;

/// <summary>
/// A song as menus see it: its texts and a summary of each difficulty. The charts are read once and then let go.
/// </summary>
public sealed partial class MetadataHandle : LoadingHandle<MetadataHandle>
{
    public const MetadataType AlwaysRequired = MetadataType.TrackInfo | MetadataType.TrackData;
    public const string UniqueNameCustomPrefix = "CUSTOM_";

    /// <summary>Its place in the list that shows it.</summary>
    public int IndexInList;
    public TrackList? parentList;
    public readonly AssetReferenceKey assetKey;
    public Texture2DAssetReference? albumArtRef;

    private TrackInfoMetadata? trackInfoMetadata;
    private TrackDataMetadataSet? trackDataMetadata;

    public MetadataHandle(TrackInfoAssetReference trackInfoRef)
    {
        TrackInfoRef = trackInfoRef;
        assetKey = trackInfoRef.GetReferenceKey();
    }

    public TrackInfoAssetReference TrackInfoRef { get; }

    public MetadataType LoadedMetadataTypes { get; private set; }

    public bool IsCustom => TrackInfoRef.IsCustomFile;

    public bool IsFromPack => AssetBundleManager.IsDlcBundle(assetKey.Bundle);

    /// <summary>The song's texts; none until they are loaded.</summary>
    public TrackInfoMetadata? TrackInfoMetadata =>
        (LoadedMetadataTypes & MetadataType.TrackInfo) != 0 ? trackInfoMetadata : null;

    /// <summary>The summaries of its difficulties; none until all are loaded.</summary>
    public TrackDataMetadataSet? TrackDataMetadata =>
        (LoadedMetadataTypes & MetadataType.TrackData) != 0 ? trackDataMetadata : null;

    public override string ToString() => TrackInfoRef.ToString() ?? "";
}
