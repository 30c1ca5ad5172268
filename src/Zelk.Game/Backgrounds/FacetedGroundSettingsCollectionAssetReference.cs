/*
 * Gives references to colouring collections a type of their own, on the untyped AssetReference.
 */
namespace Zelk.Backgrounds;

public class FacetedGroundSettingsCollectionAssetReference : AssetReference;
