namespace Zelk.Chart;

public class TrackListAssetReference : AssetReference<TrackList>;
