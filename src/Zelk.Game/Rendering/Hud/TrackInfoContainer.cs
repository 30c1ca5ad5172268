/*
 * Copies title, artist and cover of the section now playing into the display. OnUpdate rewrites
 * the texts when the section's index changes, but looks for the cover every frame, so one that is
 * found late still appears. _currentAlbumArtRef links the two: UpdateTrackInfo sets it,
 * UpdateAlbumArt reads it.
 */
namespace Zelk.Rendering;

/// <summary>Title, artist and cover of what is played. In a play of many songs they change with the song.</summary>
public sealed class TrackInfoContainer : Component
{
    public SdfText? trackTitleText, artistText;
    public SlantedRectangle? albumArtImage;

    private readonly AssetScope _albumArtScope = new();
    /// <summary>
    /// It is -1 while nothing is played and null before the first look, so that the first update
    /// counts as a change even then.
    /// </summary>
    private int? _currentTrackSectionIndex;
    private Texture2DAssetReference? _currentAlbumArtRef;

    protected override void OnUpdate()
    {
        var playState = PlayState.Active;
        if (Utils.UpdateValue(ref _currentTrackSectionIndex, playState?.currentTrackDataSection ?? -1))
            UpdateTrackInfo(playState);
        UpdateAlbumArt();
    }

    protected override void OnDisable()
    {
        // Blanks the texts and gives up the cover; with the index cleared as well, the next update
        // fills them again.
        UpdateTrackInfo(null);
        UpdateAlbumArt();
        _currentTrackSectionIndex = null;
    }

    protected override void OnDestroy() => _albumArtScope.ChangeReference(null);

    private void UpdateTrackInfo(PlayState? playState)
    {
        var segments = playState?.TrackDataSetup?.TrackDataSegments;
        // Without a play there is no list, which gives an empty segment, and so empty texts and no
        // cover.
        var segment = segments.GetElementOrDefault(_currentTrackSectionIndex ?? -1);
        _currentAlbumArtRef = segment.metadata?.albumArtRef;
        _albumArtScope.ChangeReference(_currentAlbumArtRef);
        var song = segment.GetTrackInfoMetadata();
        if (trackTitleText.IsAlive()) trackTitleText.Text = song?.title ?? "";
        if (artistText.IsAlive()) artistText.Text = song?.artistName ?? "";
    }

    private void UpdateAlbumArt()
    {
        if (!albumArtImage.IsAlive()) return;
        var picture = AlbumArtTextureSetter.FindAlbumArt(_currentAlbumArtRef);
        albumArtImage.Texture = picture;
        albumArtImage.SceneObject.SetActiveIfNeeded(picture.IsAlive());
    }
}
