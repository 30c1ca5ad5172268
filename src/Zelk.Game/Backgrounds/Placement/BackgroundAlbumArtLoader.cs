/*
 * Puts the album art of a song on a set of renderers through property blocks. GetDependantAssets
 * names the art as an asset that the background needs, activation assigns it, and deactivation
 * puts white back.
 */
namespace Zelk.Backgrounds;

/// <summary>Shows the song's cover.</summary>
public sealed class BackgroundAlbumArtLoader : BackgroundBehaviour
{
    /// <summary>
    /// Shared by all instances, so GetBlock has to fill it for a renderer before SetBlock hands it
    /// on.
    /// </summary>
    private static readonly PropertyBlock Block = new();

    public RendererProperties[] renderers = [];

    /// <summary>
    /// Null if the handle, its loaded data or the living track info is missing.
    /// </summary>
    public static Texture2DAssetReference? GetAlbumArt(PlayableTrackDataHandle? handle, int segment = 0) =>
        (handle?.loadedData?.segments).GetElementOrDefault(segment).trackInfo.Alive()?.albumArtReference;

    public override ListPool<AssetReference>.OnDemandBlock GetDependantAssets(PlayableTrackDataHandle handle)
    {
        var needed = ListPool<AssetReference>.OnDemand;
        if (GetAlbumArt(handle) is { } art && art.HasAsset()) needed.Add(art);
        return needed;
    }

    /// <summary>White for none.</summary>
    public void AssignTexture(Texture? texture)
    {
        foreach (var entry in renderers)
        {
            if (entry.renderer.Alive() is not { } renderer) continue;
            // Read first, so that the other properties of this material keep their values.
            renderer.GetBlock(Block, entry.materialIndex);
            Block.SetTexture(ShaderIds.Of(entry.propertyName), texture ?? Texture.White);
            renderer.SetBlock(Block, entry.materialIndex);
        }
    }

    protected override void OnActivatingBackgroundAsset() => AssignTexture(
        GetAlbumArt(PlayableTrackDataHandle, BackgroundLayer.Alive()?.LoadedBackground.startSection ?? 0).GetLoadedAsset());

    protected override void OnDeactivatingBackgroundAsset() => AssignTexture(null);

    public struct RendererProperties
    {
        public Renderer? renderer;
        public int materialIndex;
        public string propertyName;
    }
}
