/*
 * Keeps a song's chart references and their summaries in parallel arrays, and finds one from the
 * other by raw index, active index, difficulty or reference. Each lookup first turns its key into
 * a raw index, with -1 for no match, and then reads the array through GetElementOrDefault. Active
 * indices are counted anew on each call, so they can shift while loading still fills slots.
 */
namespace Zelk.Chart;

/// <summary>
/// The summaries of a song's difficulties. The raw index is the place in the song's list; the active index counts only
/// the difficulties that are there.
/// </summary>
public sealed partial class TrackDataMetadataSet(int rawCount)
{
    private readonly AssetScope?[] _trackDataAssetScopes = new AssetScope?[rawCount];
    private readonly TrackDataAssetReference?[] trackDataRefs = new TrackDataAssetReference?[rawCount];
    /// <summary>
    /// Null means not summarised yet; a chart that is off or unreadable has an empty summary
    /// instead.
    /// </summary>
    private readonly TrackDataMetadata?[] trackDataMetadata = new TrackDataMetadata?[rawCount];

    /// <summary>The song's preview plays this clip.</summary>
    public ClipInfoAssetReference? FirstClipRef { get; private set; }

    /// <summary>Every chart and clip that was read, each once.</summary>
    public List<AssetReference> UsedAssetReferences { get; } = [];

    public int RawCount => trackDataMetadata.Length;

    public int ActiveCount
    {
        get
        {
            var count = 0;
            foreach (var metadata in trackDataMetadata)
                if (metadata is { IsActive: true }) count++;
            return count;
        }
    }

    /// <summary>No chart that should be there is missing.</summary>
    public bool IsWhole
    {
        get
        {
            // References that are null or switched off are passed over. An active one whose slot
            // is still null counts as missing, so this stays false until its chart is summarised.
            for (var i = 0; i < trackDataRefs.Length; i++)
                if (trackDataRefs[i] is { Active: true } && trackDataMetadata[i] is not { IsActive: true }) return false;
            return true;
        }
    }

    public TrackDataAssetReference? GetRefForRawIndex(int rawIndex) => trackDataRefs.GetElementOrDefault(rawIndex);

    public TrackDataMetadata? GetMetadataForRawIndex(int rawIndex) => trackDataMetadata.GetElementOrDefault(rawIndex);

    /// <summary>-1 when there are fewer.</summary>
    public int ActiveIndexToRawIndex(int activeIndex)
    {
        if (activeIndex < 0) return -1;
        // The countdown moves only on active entries, because the test before it stops at the
        // others. With active, inactive, active and index 1, raw 0 lowers it to 0, raw 1 is passed
        // over and raw 2 is returned.
        for (var i = 0; i < trackDataMetadata.Length; i++)
            if (trackDataMetadata[i] is { IsActive: true } && activeIndex-- == 0) return i;
        return -1;
    }

    public TrackDataMetadata? GetMetadataForActiveIndex(int activeIndex) =>
        GetMetadataForRawIndex(ActiveIndexToRawIndex(activeIndex));

    public TrackDataAssetReference? GetRefForActiveIndex(int activeIndex) =>
        GetRefForRawIndex(ActiveIndexToRawIndex(activeIndex));

    public TrackDataMetadata? GetMetadataForDifficulty(TrackData.DifficultyType difficulty) =>
        GetMetadataForRawIndex(GetRawIndex(difficulty));

    public TrackDataAssetReference? GetRefForDifficulty(TrackData.DifficultyType difficulty) =>
        GetRefForRawIndex(GetRawIndex(difficulty));

    public TrackDataAssetReference? GetRefForData(TrackDataMetadata? metadata) =>
        metadata == null ? null : GetRefForRawIndex(Array.IndexOf(trackDataMetadata, metadata));

    public TrackDataMetadata? GetMetadataForRef(TrackDataAssetReference? reference)
    {
        // Runs from the end, so of several equal references the last one decides.
        for (var i = trackDataRefs.Length - 1; i >= 0; i--)
            if (AssetReference.Equals(trackDataRefs[i], reference)) return trackDataMetadata[i];
        return null;
    }

    /// <summary>
    /// The first match wins, and a slot not yet summarised cannot match, as null differs from every
    /// difficulty.
    /// </summary>
    private int GetRawIndex(TrackData.DifficultyType difficulty) =>
        Array.FindIndex(trackDataMetadata, metadata => metadata?.DifficultyType == difficulty);
}
