namespace Zelk.Backgrounds;

/// <summary>Backgrounds and colourings that come together.</summary>
public interface IBackgroundList
{
    FacetedGroundSettingsAlternatesMap? GetColoringsAlternatesMap() => null;

    IReadOnlyList<BackgroundAssetReference> GetBackgrounds();

    IReadOnlyList<FacetedGroundSettingsId>? GetColorings() => null;

    /// <summary>Appends the colourings that players may pick.</summary>
    void GetPickableColorings(List<FacetedGroundSettingsId> list);

    /// <summary>Appends the backgrounds that players may pick.</summary>
    void GetPickableBackgrounds(List<AssetReference> list);
}
