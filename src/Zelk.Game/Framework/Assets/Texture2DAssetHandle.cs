namespace Zelk.Framework;

/// <summary>A picture of the game, or one of the player's own.</summary>
public sealed class Texture2DAssetHandle(Texture2DAssetReference reference) : AssetHandle<Texture>(reference)
{
    protected override AssetBundleLoadAssetOperation? CreateOperation(AssetReference reference) =>
        LoadTexture2DOperation.TryOpen(reference) ?? base.CreateOperation(reference);
}
