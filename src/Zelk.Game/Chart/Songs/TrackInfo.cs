namespace Zelk.Chart;

/// <summary>One song: its texts, its looks, and one chart for each difficulty.</summary>
[StoredType("TrackInfo")]
public sealed partial class TrackInfo : DataAsset, IStoredCallbacks, IAssetFromReference
{
    public int trackOrder;
    public int trackId;
    public Texture2DAssetReference? albumArtReference;
    public BackgroundId backgroundId;
    public FacetedGroundSettingsId backgroundColoring;

    /// <summary>Taken when the first background is not there.</summary>
    public BackgroundId fallbackBackgroundId;

    public FacetedGroundSettingsId fallbackColoringBackgroundId;

    /// <summary>The parts of the song that endless play may take.</summary>
    public EndlessClipBarRange[]? endlessModeClipBarRanges;

    /// <summary>What this song swaps in its background.</summary>
    public List<BackgroundObjectReplacement> objectReplacements = [];

    public string? artistName;
    public string? featArtists;
    public string? title;
    public string? subtitle;
    public string? trackLabel;
    public string? charter;
    public string? description;
    public float titleOffsetY;
    public string? spotifyLink;
    public TrackDataAssetReference[]? difficulties;
    public TrackType trackType = TrackType.Song;
    public string? editorFunction;
    public bool allowCustomLeaderboardCreation = true;
}
