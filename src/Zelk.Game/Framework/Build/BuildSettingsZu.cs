/*
 * Holds this product's own settings, which BuildSettingsAsset.SetInstance looks up and makes
 * available as Instance.
 */
namespace Zelk.Framework;

public sealed class BuildSettingsZu : BuildSettingsAssetForSku<BuildSettingsZu>
{
    /// <summary>The display round the wheel.</summary>
    public SceneObject? domeTemplate;
    public SceneObject? multiOptionPopoutTemplate;
    public MedalDisplayConfig? medalDisplayConfig;
}
