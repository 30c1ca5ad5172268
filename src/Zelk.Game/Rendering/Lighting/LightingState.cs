/*
 * Carries a background's look to the main light, RenderSettings and the global shader values.
 * UpdateLighting is the way in: it records what it was given in AppliedSettings, then sets colours
 * and fog, then the sphere and the light's direction. The instance side only gathers its animated
 * fields into a LightingSettings; a caller has to pass that on before it shows.
 */
namespace Zelk.Rendering;

/// <summary>Gives the scene the light and the air of a background; its own values are there for animations.</summary>
public sealed class LightingState : Behaviour
{
    private static readonly int FogDensityId = ShaderIds.Of("_FogDensity");
    private static readonly int FogHeightId = ShaderIds.Of("_FogHeight");
    private static readonly int CloudsIntensityId = ShaderIds.Of("_SkyboxCloudsIntensity");
    private static readonly int CloudsColorInfoId = ShaderIds.Of("_SkyboxCloudsColorInfo");
    private static readonly int FogColorId = ShaderIds.Of("_FogColor");
    private static readonly int TrackReflectionColorId = ShaderIds.Of("_TrackReflectionColor");
    private static readonly int SphereRadiusId = ShaderIds.Of("_SphereRadius");
    private static readonly int SphereXScaleId = ShaderIds.Of("_SphereXScale");

    public Color color = Color.White, ambience = Color.White, fogColor = Color.White,
        trackReflectionColor = Color.White;
    public Color skyboxCloudsRgbColor = Color.White, skyboxBackingColor = Color.White;
    public float intensity, fogHeight = 3f, fogDensity = 0.05f, fogMultiplier = 1f, skyboxCloudsIntensity = 0.5f;
    public float skyboxCloudsRgbColorUseAmount, skyboxCloudsHueRange, skyboxCloudsHueOffset;
    public float skyboxCloudsSaturation, skyboxCloudsBrightness;

    /// <summary>
    /// Forgets the last look on a reset, since a static value would otherwise outlive it.
    /// </summary>
    static LightingState() => StaticState.OnReset(static () => AppliedSettings = default);

    public static LightingSettingsToApply AppliedSettings { get; private set; }

    /// <summary>
    /// Leaves darkenAmount at 0, so the Final colours of this look equal its plain ones. The
    /// light's rotation is that of this object's transform.
    /// </summary>
    public LightingSettings AnimatedLightingState => new()
    {
        useAmount = 1f,
        color = color, ambience = ambience, fogColor = fogColor, trackReflectionColor = trackReflectionColor,
        skyboxBackingColor = skyboxBackingColor, skyboxCloudsRgbColor = skyboxCloudsRgbColor,
        Rotation = Transform.Rotation,
        intensity = intensity, fogHeight = fogHeight, fogDensity = fogDensity, fogMultiplier = fogMultiplier,
        skyboxCloudsIntensity = skyboxCloudsIntensity, skyboxCloudsHueRange = skyboxCloudsHueRange,
        skyboxCloudsRgbColorUseAmount = skyboxCloudsRgbColorUseAmount, skyboxCloudsHueOffset = skyboxCloudsHueOffset,
        skyboxCloudsSaturation = skyboxCloudsSaturation, skyboxCloudsBrightness = skyboxCloudsBrightness,
    };

    /// <summary>
    /// Null without a live camera or light. UpdateLighting then skips the light alone and still
    /// writes fog, ambience and shader values.
    /// </summary>
    public static Light? GetLight() => MainCamera.Instance.Alive()?.mainDirectionLight.Alive();

    public static void UpdateLighting(in LightingSettingsToApply apply)
    {
        // Kept as it was given: the headset's changes to the fog are made on local copies and
        // don't appear here.
        AppliedSettings = apply;
        var light = GetLight();
        UpdateScene(light, apply.lightingSettings);
        UpdateTransform(apply.sphereSizeSettings, apply.unwrappedDistance, apply.lightingSettings.Rotation,
            light?.Transform);
    }

    private static void UpdateScene(Light? light, in LightingSettings s)
    {
        // Darkening reaches the light through its colour, not its intensity: a red of 0.8 with a
        // darkenAmount of 0.25 becomes 0.6.
        if (light != null) (light.Color, light.Intensity) = (s.FinalColor, s.intensity);
        RenderSettings.AmbientColor = s.FinalAmbience;
        RenderSettings.AmbientIntensity = s.ambience.a;
        RenderSettings.FogColor = s.FinalFogColor;

        // Two densities are in use: sceneDensity includes fogMultiplier and goes to
        // RenderSettings, while density is without it and goes to the shaders. With 0.05 and a
        // multiplier of 2 they are 0.1 and 0.05.
        var (density, height, sceneDensity) = (s.fogDensity, s.fogHeight, s.FinalFogDensity);
        if (XRSystem.Connected && XRSystem.Settings is { } headset)
        {
            // Both densities take the same scale, so their ratio stays fogMultiplier; the height
            // is shifted instead.
            sceneDensity *= headset.fogDensityScale;
            density *= headset.fogDensityScale;
            height += headset.fogHeightVR;
        }
        RenderSettings.FogDensity = sceneDensity;
        ShaderGlobals.SetFloat(FogDensityId, density);
        ShaderGlobals.SetFloat(FogHeightId, height);
        ShaderGlobals.SetFloat(CloudsIntensityId, s.skyboxCloudsIntensity);
        ShaderGlobals.SetVector(CloudsColorInfoId, s.FinalSkyboxCloudsHueOffsetSaturationBrightness);
        ShaderGlobals.SetColor(FogColorId, s.FinalFogColor);
        ShaderGlobals.SetColor(TrackReflectionColorId, s.trackReflectionColor);
    }

    /// <summary>The light keeps its angle to the ground as the player travels round the sphere.</summary>
    private static void UpdateTransform(SphereSizeSettings size, float unwrappedDistance, Quaternion rotation,
        Transform? light)
    {
        // Set before the check for a light, because shaders need the sphere even when there is
        // none.
        ShaderGlobals.SetFloat(SphereRadiusId, size.size);
        ShaderGlobals.SetFloat(SphereXScaleId, size.xScale);
        if (light == null) return;
        // The distance is laid out along Z as if the track were flat, then bent round the sphere.
        // Only the resulting rotation is used; the light's position stays.
        var onSphere = new OrientedPoint(new Vector3(0f, 0f, unwrappedDistance), rotation).WrappedAroundSphere(size);
        light.Rotation = onSphere.rotation * Rotation.AngleAxis(90f, Vector3.UnitX);
    }
}
