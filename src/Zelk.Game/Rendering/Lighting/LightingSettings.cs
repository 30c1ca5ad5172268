namespace Zelk.Rendering;

/// <summary>The light, the air and the sky's tint of a background.</summary>
public partial struct LightingSettings
{
    public float useAmount;
    public Color color;

    /// <summary>Its alpha says how strong it is.</summary>
    public Color ambience;
    public Color fogColor;
    public Color trackReflectionColor;
    public Color skyboxBackingColor;
    public Color skyboxCloudsRgbColor;
    [Stored] private Quaternion _rotation;
    public float intensity;
    public float fogHeight;
    public float fogDensity;
    public float fogMultiplier;
    public float skyboxCloudsIntensity;
    public float skyboxCloudsHueRange;

    /// <summary>From 0 to 1.</summary>
    public float darkenAmount;

    /// <summary>How far the clouds take the colour above in place of the three values below.</summary>
    public float skyboxCloudsRgbColorUseAmount;
    public float skyboxCloudsHueOffset;
    public float skyboxCloudsSaturation;
    public float skyboxCloudsBrightness;

    /// <summary>Of the light. A rotation that is none reads and writes as the identity.</summary>
    public Quaternion Rotation
    {
        readonly get => _rotation.IsValidQuaternion() && !_rotation.IsAbout(default) ? _rotation : Quaternion.Identity;
        set => _rotation = value.IsValidQuaternion() && !value.IsAbout(default) ? value : Quaternion.Identity;
    }

    public readonly Color FinalColor => Darkened(color);

    public readonly Color FinalAmbience => Darkened(ambience);

    public readonly Color FinalFogColor => Darkened(fogColor);

    public readonly Color FinalTrackReflectionColor => Darkened(trackReflectionColor);

    public readonly Color FinalSkyboxBackingColor => Darkened(skyboxBackingColor);

    public readonly float FinalFogDensity => fogDensity * fogMultiplier;

    /// <summary>The range of hues, then hue, saturation and brightness.</summary>
    public readonly Vector4 SkyboxCloudsHueOffsetSaturationBrightness => skyboxCloudsRgbColorUseAmount > 0f
        ? new Vector4(skyboxCloudsHueRange, 0f, 0f, 0f) + Shift(ColorUtils.ToHSV(CloudsColor))
        : new Vector4(skyboxCloudsHueRange, skyboxCloudsHueOffset, skyboxCloudsSaturation, skyboxCloudsBrightness);

    public readonly Vector4 FinalSkyboxCloudsHueOffsetSaturationBrightness =>
        SkyboxCloudsHueOffsetSaturationBrightness * new Vector4(1f, 1f, 1f, 1f - darkenAmount);

    /// <summary>The same look, with the clouds' colour as one colour.</summary>
    public readonly LightingSettings UseRGB => skyboxCloudsRgbColorUseAmount < 1f
        ? this with { skyboxCloudsRgbColor = CloudsColor, skyboxCloudsRgbColorUseAmount = 1f }
        : this;

    private readonly Color CloudsColor => Color.Lerp(
        ColorUtils.FromHSV(new Vector3(skyboxCloudsHueOffset, skyboxCloudsSaturation, skyboxCloudsBrightness)),
        skyboxCloudsRgbColor, skyboxCloudsRgbColorUseAmount);

    private readonly Color Darkened(Color c) => c.ScaleRGB(1f - darkenAmount);

    private static Vector4 Shift(Vector3 hsv) => new(0f, hsv.X, hsv.Y, hsv.Z);
}
