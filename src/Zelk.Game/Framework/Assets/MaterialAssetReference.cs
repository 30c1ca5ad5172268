/*
 * Gives AssetReference<Material> a plain class name and changes nothing else.
 */
namespace Zelk.Framework;

public class MaterialAssetReference : AssetReference<Material>;
