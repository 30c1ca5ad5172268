/*
 * A reference to an asset that is typed to ClipInfo.
 */
namespace Zelk.Chart;

public class ClipInfoAssetReference : AssetReference<ClipInfo>;
