namespace Zelk.Framework;

/// <summary>The first system: no other starts before the content is at hand.</summary>
public sealed class AssetBundleSystem : GameSystem<AssetBundleSystemSettings>
{
    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public override void InitSettings(AssetBundleSystemSettings? gameSettings)
    {
    }
}
