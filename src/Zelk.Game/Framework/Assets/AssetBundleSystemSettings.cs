/*
 * Ties AssetBundleSystem to its settings type, which adds no values of its own.
 */
namespace Zelk.Framework;

[StoredType("AssetBundleSystemSettings")]
public sealed class AssetBundleSystemSettings : GameSettings;
