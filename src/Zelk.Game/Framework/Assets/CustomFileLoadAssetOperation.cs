namespace Zelk.Framework;

/// <summary>An asset in one of the player's own files.</summary>
internal sealed class CustomFileLoadAssetOperation(IMultiAssetSaveFile file, string assetName, Type type)
    : AssetBundleLoadAssetOperation
{
    private ISaveableEngineObject? _stored;

    // A file that could not be read never gets ready, and waiting for it would never end.
    public override bool IsDone => Stored != null || file.HasFailedToRead;

    private ISaveableEngineObject? Stored =>
        _stored ??= file.IsDataReady ? file.GetEngineObject(assetName, type) : null;

    public override EngineObject? GetAsset() => Stored?.Value;

    public override void Unload() => _stored?.Unload();
}
