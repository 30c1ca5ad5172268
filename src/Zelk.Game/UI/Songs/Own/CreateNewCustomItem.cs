namespace Zelk.UI;

/// <summary>Ends the list of songs: here the player makes one.</summary>
public sealed class CreateNewCustomItem : ISelectionListItem
{
    public static readonly CreateNewCustomItem Instance = new();

    private CreateNewCustomItem()
    {
    }

    public string Title => Strings.CreateSong.Translation;

    public Texture2DAssetReference? DisplayTexture => TrackListSystem.Settings?.createCustomArt;
}
