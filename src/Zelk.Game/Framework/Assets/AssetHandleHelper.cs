/*
 * Passes on word of a changed asset to whoever subscribed, such as AssetLoadingSystem; a static
 * state reset drops all subscribers.
 */
namespace Zelk.Framework;

public static class AssetHandleHelper
{
    static AssetHandleHelper() => StaticState.OnReset(static () => OnAssetChanged = null);

    public static event Action<IAssetFromReference>? OnAssetChanged;

    public static void SignalAssetChange(IAssetFromReference asset) => OnAssetChanged?.Invoke(asset);
}
