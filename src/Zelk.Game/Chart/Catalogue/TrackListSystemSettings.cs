namespace Zelk.Chart;

[StoredType("TrackListSystemSettings")]
public sealed class TrackListSystemSettings : GameSettings
{
    public TrackListAssetReference? primaryTrackList;

    /// <summary>Songs that no menu lists. The first one stands in where a play needs a chart and none was chosen.</summary>
    public TrackListAssetReference? utilityTrackList;
    public TrackListAssetReference? tutorialTrackList;

    /// <summary>What sounds in players' songs without audio of their own.</summary>
    public AudioClipAssetReference? defaultCustomAudioClip;

    /// <summary>Stands in for art that is missing.</summary>
    public Texture2DAssetReference? fallbackAlbumArtAssetReference;

    public Texture2DAssetReference? createCustomArt;
    public Texture2DAssetReference? noTrackFoundArt;

    /// <summary>For services that know leaderboards by number.</summary>
    public IndexedLeaderboardDefinitions? leaderboardDefinitions;

    private readonly AssetScope _fallbackTextureScope = new();

    /// <summary>Loads with the first question and stays; none until then.</summary>
    public Texture? FallbackAlbumArt
    {
        get
        {
            _fallbackTextureScope.ChangeReference(fallbackAlbumArtAssetReference);
            return fallbackAlbumArtAssetReference.GetLoadedAsset();
        }
    }
}
