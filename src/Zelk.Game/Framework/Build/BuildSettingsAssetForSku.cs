namespace Zelk.Framework;

/// <summary>Settings of one product, beside the build settings on their template.</summary>
public abstract class BuildSettingsAssetForSku<T> : Component where T : BuildSettingsAssetForSku<T>
{
    static BuildSettingsAssetForSku() => StaticState.OnReset(static () => Instance = null);

    public static T? Instance { get; private set; }

    public static void SetInstance(BuildSettingsAsset buildAsset) => Instance = buildAsset.Get<T>();

    public static void Shutdown() => Instance = null;
}
