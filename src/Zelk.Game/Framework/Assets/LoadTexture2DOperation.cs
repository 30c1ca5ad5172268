namespace Zelk.Framework;

/// <summary>A picture that lies as a file in the player's own folder.</summary>
internal sealed class LoadTexture2DOperation : AssetBundleLoadAssetOperation
{
    private readonly ExternalTexture2DAsset _picture;

    private LoadTexture2DOperation(ExternalTexture2DAsset picture) => _picture = picture;

    /// <summary>Asked every frame while it loads.</summary>
    public override bool IsDone
    {
        get
        {
            _picture.Update();
            return _picture.IsDone;
        }
    }

    /// <summary>Null when there is no such file.</summary>
    public static LoadTexture2DOperation? TryOpen(AssetReference reference) =>
        ExternalTexture2DAsset.GetPath(reference) is { } path ? new LoadTexture2DOperation(new ExternalTexture2DAsset(path)) : null;

    public override EngineObject? GetAsset() => _picture.Asset;

    public override void Unload() => _picture.Dispose();
}
