namespace Zelk.Backgrounds;

/// <summary>For colourings, a lighter and a darker one between which play moves the look.</summary>
[StoredType("FacetedGroundSettingsAlternatesMap")]
public class FacetedGroundSettingsAlternatesMap : DataAsset
{
    public struct FacetedGroundSettingsAlternate
    {
        /// <summary>The original is what this background shows when a track asks for nothing.</summary>
        public BackgroundId defaultForBackground;
        public FacetedGroundSettingsId original;
        public FacetedGroundSettingsAssetReference? alternateLight;
        public FacetedGroundSettingsAssetReference? alternateDark;
    }

    public List<FacetedGroundSettingsAlternate> alternates = [];
}
