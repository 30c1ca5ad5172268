/*
 * Hands out its backgrounds and colourings in two ways: in full, for lookup by GUID, and cut down
 * to what players may pick. Both pickable methods go through GetPickable, so one range of indices
 * and one switch govern the two lists alike.
 */
namespace Zelk.Backgrounds;

/// <summary>Backgrounds and colourings that come together.</summary>
[StoredType("BackgroundList")]
public class BackgroundList : DataAsset, IBackgroundList
{
    public FacetedGroundSettingsAlternatesMap? coloringsAlternatesMap;
    public List<BackgroundAssetReference> backgroundsAssetReferences = [];
    public List<FacetedGroundSettingsId> colorings = [];

    /// <summary>What players may pick, by index; an end of 0 is that of the list.</summary>
    public IntRange pickableRange;
    public TrackListId? linkedTrackList;
    /// <summary>
    /// When false, nothing is pickable, but the full lists are still handed out.
    /// </summary>
    public bool canBeChosenInCustoms = true;

    public FacetedGroundSettingsAlternatesMap? GetColoringsAlternatesMap() => coloringsAlternatesMap;

    public IReadOnlyList<BackgroundAssetReference> GetBackgrounds() => backgroundsAssetReferences;

    public IReadOnlyList<FacetedGroundSettingsId> GetColorings() => colorings;

    /// <summary>
    /// Appends to the caller's list without clearing it.
    /// </summary>
    public void GetPickableColorings(List<FacetedGroundSettingsId> list)
    {
        foreach (var i in GetPickable(colorings.Count)) list.Add(colorings[i]);
    }

    public void GetPickableBackgrounds(List<AssetReference> list)
    {
        foreach (var i in GetPickable(backgroundsAssetReferences.Count))
            list.AddUniqueAssetReference(backgroundsAssetReferences[i]);
    }

    /// <summary>
    /// The end of the range is exclusive. With 5 entries, a range of 1 to 0 gives indices 1 to 4,
    /// and 2 to 9 is cut to 2 to 4, so a range longer than either list does no harm.
    /// </summary>
    private IntRange GetPickable(int count)
    {
        if (!canBeChosenInCustoms) return default;
        var end = pickableRange.max == 0 ? int.MaxValue : pickableRange.max;
        return new IntRange(pickableRange.min, end).Clamp(new IntRange(0, count));
    }
}
