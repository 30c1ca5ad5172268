namespace Zelk.UI;

/// <summary>An entry of the menus' scrolling lists.</summary>
public interface ISelectionListItem
{
    string? Title { get; }

    Texture2DAssetReference? DisplayTexture { get; }

    void OnItemSubmit()
    {
    }
}
