/*
 * Gathers the backgrounds held in named slots and in an override list into one list, and offers
 * some of them to players. GetBackgrounds builds its list on the first call and hands out the same
 * instance afterwards. GetPickableBackgrounds reads the slots directly and does not touch that
 * list.
 */
namespace Zelk.Backgrounds;

/// <summary>The backgrounds that the game itself asks for.</summary>
[StoredType("UtilityBackgroundList")]
public class UtilityBackgroundList : DataAsset, IBackgroundList
{
    public BackgroundAssetReference? worldSelectBackground;
    public List<BackgroundAssetReference> backgroundOverrides = [];
    public BackgroundAssetReference? defaultBackground;
    public BackgroundAssetReference? practiceBackground;
    public BackgroundAssetReference? trackPreviewBackground;
    public BackgroundAssetReference? defaultCustomBackground;
    public BackgroundAssetReference? customEditModeBackground;
    public BackgroundAssetReference? tutorialBackground;
    public BackgroundAssetReference? noDlcBackgroundFound;
    public BackgroundAssetReference? defaultEndlessModeBackground;

    /// <summary>
    /// Null until GetBackgrounds first runs, so slots changed after that call do not show in it.
    /// </summary>
    private List<BackgroundAssetReference>? _allBackgrounds;

    /// <summary>Each once. The list is made when it is first asked for, and stays.</summary>
    public IReadOnlyList<BackgroundAssetReference> GetBackgrounds()
    {
        if (_allBackgrounds != null)
            return _allBackgrounds;
        _allBackgrounds = [];
        foreach (var background in (ReadOnlySpan<BackgroundAssetReference?>)
                 [
                     worldSelectBackground, defaultBackground, practiceBackground, trackPreviewBackground,
                     defaultCustomBackground, customEditModeBackground, tutorialBackground, noDlcBackgroundFound,
                     defaultEndlessModeBackground,
                 ])
        {
            if (background.HasAsset())
                _allBackgrounds.Add(background!);
        }

        foreach (var background in backgroundOverrides)
        {
            // An override already in the list, from a slot or an earlier override, is skipped:
            // overrides A, B, A after a slot holding A add only B.
            if (!_allBackgrounds.Exists(known => AssetReference.Equals(known, background)))
                _allBackgrounds.Add(background);
        }

        return _allBackgrounds;
    }

    public void GetPickableColorings(List<FacetedGroundSettingsId> list)
    {
    }

    /// <summary>
    /// Appends up to four references in the order tutorial, custom default, default, practice, and
    /// leaves what the list already holds.
    /// </summary>
    public void GetPickableBackgrounds(List<AssetReference> list)
    {
        foreach (var background in (ReadOnlySpan<BackgroundAssetReference?>)
                 [tutorialBackground, defaultCustomBackground, defaultBackground, practiceBackground])
        {
            if (background != null)
                list.Add(background);
        }
    }
}
