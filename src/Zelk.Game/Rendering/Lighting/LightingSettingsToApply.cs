namespace Zelk.Rendering;

/// <summary>A background's light, and where on its sphere the player is.</summary>
public struct LightingSettingsToApply
{
    public LightingSettings lightingSettings;
    public SphereSizeSettings sphereSizeSettings;
    public float unwrappedDistance;

    public readonly bool IsAbout(in LightingSettingsToApply b) =>
        lightingSettings.IsAbout(b.lightingSettings) && sphereSizeSettings.IsAbout(b.sphereSizeSettings) &&
        unwrappedDistance.IsAbout(b.unwrappedDistance);
}
