/*
 * Passes an item's picture to whichever of three kinds of art are assigned, and its title to the
 * text. Textures go through an AlbumArtTextureSetter on the art's own object, while a song's
 * picture on the slanted image is set from its metadata handle.
 */
namespace Zelk.UI;

/// <summary>Shows the picture and the title of any item.</summary>
public sealed class SelectionItemBasicHandler : Behaviour, ISelectionListItemHandler
{
    public SlantedRectangle? image;
    public RawImage? rawImage;
    public MeshRenderer? rendererArt;
    public TranslatedText? title;

    /// <summary>The picture keeps its own colours.</summary>
    public bool assignWhitePaletteIfRequired;

    public void SetupListItem(ItemWithContext item)
    {
        var texture = item.item?.DisplayTexture;
        if (image.IsAlive())
        {
            if (item.item is MetadataHandle song) AlbumArtTextureSetter.SetAlbumArt(image, song);
            else SetTexture(image, texture);
            // Pictures of what can be worn are drawn in the colours of the menu.
            var isWorn = item.item is UnlockableWheel or UnlockableNoteSkin or UnlockableTrackEdge or UnlockableMenuAssistantAttachment;
            // Set for both cases, because a view that is given another item would otherwise keep
            // the previous palette.
            if (assignWhitePaletteIfRequired) image.Palette = isWorn ? null : ColorSystem.Settings?.whitePalette;
        }
        ShowOnlyWithTexture(rawImage, texture);
        ShowOnlyWithTexture(rendererArt, texture);
        title.SetStringParam(item.item?.Title);
    }

    /// <summary>
    /// Unlike the slanted image, these disappear when the item has no picture.
    /// </summary>
    private static void ShowOnlyWithTexture(Component? art, Texture2DAssetReference? texture)
    {
        if (!art.IsAlive()) return;
        SetTexture(art, texture);
        art.SceneObject.SetActiveIfNeeded(texture.HasAsset());
    }

    /// <summary>
    /// The setter is added at first use and found again later, so an object needs none beforehand.
    /// </summary>
    private static void SetTexture(Component art, Texture2DAssetReference? texture) =>
        art.SceneObject.GetOrAdd<AlbumArtTextureSetter>().SetTextureReference(texture);
}
