/*
 * Blends two looks into a third and tells whether two looks are nearly the same. Both methods go
 * through the fields one by one, so a new field has to be added to each: left out of Lerp it would
 * come out as its default, and left out of IsAbout a change in it would go unnoticed.
 */
namespace Zelk.Rendering;

public partial struct LightingSettings
{
    /// <summary>
    /// Most numbers go in a straight line, but the density goes through BlendDensity: halfway from
    /// 0.01 to 0.04 it is 0.02, not 0.025. If either end is 0 a product of powers would stick at 0,
    /// so the straight line is used: halfway from 0 to 0.04 is 0.02.
    /// </summary>
    public static LightingSettings Lerp(in LightingSettings a, in LightingSettings b, float t)
    {
        // Limited here because the powers in BlendDensity have no limit of their own: at t = 2,
        // 0.01 and 0.04 would give 0.16.
        var u = t.Clamp01();
        return new LightingSettings
        {
            useAmount = MathUtils.LerpClamped(a.useAmount, b.useAmount, u),
            color = Color.Lerp(a.color, b.color, u),
            ambience = Color.Lerp(a.ambience, b.ambience, u),
            fogColor = Color.Lerp(a.fogColor, b.fogColor, u),
            trackReflectionColor = Color.Lerp(a.trackReflectionColor, b.trackReflectionColor, u),
            skyboxBackingColor = Color.Lerp(a.skyboxBackingColor, b.skyboxBackingColor, u),
            skyboxCloudsRgbColor = Color.Lerp(a.skyboxCloudsRgbColor, b.skyboxCloudsRgbColor, u),
            Rotation = Brenko.Engine.Rotation.Slerp(a.Rotation, b.Rotation, u),
            intensity = MathUtils.LerpClamped(a.intensity, b.intensity, u),
            fogHeight = MathUtils.LerpClamped(a.fogHeight, b.fogHeight, u),
            fogDensity = BlendDensity(a.fogDensity, b.fogDensity, u),
            fogMultiplier = MathUtils.LerpClamped(a.fogMultiplier, b.fogMultiplier, u),
            skyboxCloudsIntensity = MathUtils.LerpClamped(a.skyboxCloudsIntensity, b.skyboxCloudsIntensity, u),
            skyboxCloudsHueRange = MathUtils.LerpClamped(a.skyboxCloudsHueRange, b.skyboxCloudsHueRange, u),
            darkenAmount = MathUtils.LerpClamped(a.darkenAmount, b.darkenAmount, u),
            skyboxCloudsRgbColorUseAmount =
                MathUtils.LerpClamped(a.skyboxCloudsRgbColorUseAmount, b.skyboxCloudsRgbColorUseAmount, u),
            skyboxCloudsHueOffset = MathUtils.LerpClamped(a.skyboxCloudsHueOffset, b.skyboxCloudsHueOffset, u),
            skyboxCloudsSaturation = MathUtils.LerpClamped(a.skyboxCloudsSaturation, b.skyboxCloudsSaturation, u),
            skyboxCloudsBrightness = MathUtils.LerpClamped(a.skyboxCloudsBrightness, b.skyboxCloudsBrightness, u),
        };
    }

    /// <summary>
    /// Rotation is compared through its property, so one that was never set counts as the identity.
    /// </summary>
    public readonly bool IsAbout(in LightingSettings b) =>
        color.IsAbout(b.color) && ambience.IsAbout(b.ambience) && fogColor.IsAbout(b.fogColor) &&
        trackReflectionColor.IsAbout(b.trackReflectionColor) && skyboxBackingColor.IsAbout(b.skyboxBackingColor) &&
        skyboxCloudsRgbColor.IsAbout(b.skyboxCloudsRgbColor) && Rotation.IsAbout(b.Rotation) &&
        useAmount.IsAbout(b.useAmount) && intensity.IsAbout(b.intensity) && fogHeight.IsAbout(b.fogHeight) &&
        fogDensity.IsAbout(b.fogDensity) && fogMultiplier.IsAbout(b.fogMultiplier) &&
        skyboxCloudsIntensity.IsAbout(b.skyboxCloudsIntensity) &&
            skyboxCloudsHueRange.IsAbout(b.skyboxCloudsHueRange) &&
        darkenAmount.IsAbout(b.darkenAmount) &&
        skyboxCloudsRgbColorUseAmount.IsAbout(b.skyboxCloudsRgbColorUseAmount) &&
        skyboxCloudsHueOffset.IsAbout(b.skyboxCloudsHueOffset) &&
        skyboxCloudsSaturation.IsAbout(b.skyboxCloudsSaturation) &&
        skyboxCloudsBrightness.IsAbout(b.skyboxCloudsBrightness);

    /// <summary>Fog thickens by equal factors, not by equal steps. Clear air has no factor.</summary>
    private static float BlendDensity(float a, float b, float t) =>
        a > 0f && b > 0f ? MathF.Pow(a, 1f - t) * MathF.Pow(b, t) : MathUtils.LerpClamped(a, b, t);
}
