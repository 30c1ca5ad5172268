namespace Zelk.UI;

/// <summary>Says that no song is what the player looks for.</summary>
public sealed class NoTrackFoundItem : ISelectionListItem
{
    public static readonly NoTrackFoundItem Instance = new();

    private NoTrackFoundItem()
    {
    }

    public string Title => Strings.NoTrackFound_Title.Translation;

    public Texture2DAssetReference? DisplayTexture => TrackListSystem.Settings?.noTrackFoundArt;
}
