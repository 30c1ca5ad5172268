/*
 * Ties AssetReference to FacetedGroundSettingsOverTime, so that fields can ask for one.
 */
namespace Zelk.Backgrounds;

public class FacetedGroundSettingsOverTimeAssetReference : AssetReference<FacetedGroundSettingsOverTime>;
