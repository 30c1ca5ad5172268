namespace Zelk.Backgrounds;

public class FacetedGroundSettingsAssetReference : AssetReference<FacetedGroundSettings>;
