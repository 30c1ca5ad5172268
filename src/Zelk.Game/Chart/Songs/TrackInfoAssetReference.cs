/*
 * Gives references to songs a plain, non-generic type of their own.
 */
namespace Zelk.Chart;

public class TrackInfoAssetReference : AssetReference<TrackInfo>;
