namespace Zelk.Framework;

/// <summary>A picture of the game, or one of the player's own.</summary>
public sealed class Texture2DAssetHandle(Texture2DAssetReference reference) : AssetHandle<Texture>(reference)
{
    /// <summary>Players copy a cover into its folder when the song is there already.</summary>
    protected override bool CanAppear => AssetReferenceKey.Guid.IsNullOrEmpty();

    protected override AssetBundleLoadAssetOperation? CreateOperation(AssetReference reference) =>
        LoadTexture2DOperation.TryOpen(reference) ?? base.CreateOperation(reference);
}
