namespace Zelk.Framework;

public static class LoadingHandleDataAssetHelper
{
    /// <summary>-1 for an asset that is gone.</summary>
    public static int GetChangeCount(LoadingHandleDataAsset? asset) => asset.Alive()?.ChangeCount ?? -1;
}
