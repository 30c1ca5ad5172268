namespace Zelk.Backgrounds;

/// <summary>How ground, air and sky look now: by the place on the track, and by how it is played.</summary>
public sealed partial class BackgroundActiveLayer
{
    private static readonly int CubeId = ShaderIds.Of("_Cube"), CubeBId = ShaderIds.Of("_CubeB");
    private static readonly int CubeColorId = ShaderIds.Of("_CubeColor"), CubeColorBId = ShaderIds.Of("_CubeColorB");
    private static readonly int LerpToBAmountId = ShaderIds.Of("_LerpToBAmount");

    private static readonly uint BackgroundLayers = Layers.Background.Mask | Layers.Background2.Mask;

    private readonly List<BackgroundColouringOverride> _activeColouringOverrides = [];
    private readonly AssetScope _backupGroundSettingsScope = new();
    private FacetedGroundSettingsBlendResult _currentVisualBlend;
    private Material? _skyboxMaterial, _skyboxMaterialCopiedFrom;

    public ref readonly FacetedGroundSettingsBlendResult CurrentVisualBlend => ref _currentVisualBlend;

    public ref readonly LightingSettings CurrentLightingSettings => ref _currentVisualBlend.values.lighting;

    /// <summary>The layer's own copy.</summary>
    public Material? SkyboxMaterial
    {
        get
        {
            var original = BackgroundSystem.Settings.Alive()?.backgroundSkyboxMaterial.Alive();
            if (ReferenceEquals(original, _skyboxMaterialCopiedFrom) && _skyboxMaterial.IsAlive())
                return _skyboxMaterial;
            Destroy(_skyboxMaterial);
            _skyboxMaterialCopiedFrom = original;
            return _skyboxMaterial = original == null ? null : new Material(original);
        }
    }

    public void RegisterColouringOverride(BackgroundColouringOverride added) =>
        _activeColouringOverrides.AddUnique(added);

    public void DeregisterColouringOverride(BackgroundColouringOverride removed) =>
        _activeColouringOverrides.Remove(removed);

    public void ApplyLightingSettings() => LightingState.UpdateLighting(new LightingSettingsToApply
    {
        lightingSettings = CurrentLightingSettings,
        sphereSizeSettings = SphereSizeSettings,
        unwrappedDistance = CurrentUnwrappedDistance,
    });

    public void UpdateBackgroundLighting()
    {
        var look = GetLookOfTrack();
        if (!look.a.isSet)
        {
            if (Background is { } background)
                _backupGroundSettingsScope.ChangeReference(background.defaultColourSettings);
            look.a = look.b = (Background?.defaultColourSettings).GetLoadedAsset().GetValues();
            look.t = 0f;
        }
        _currentVisualBlend = new FacetedGroundSettingsBlendResult(look.a, look.b, look.t);
        foreach (var other in _activeColouringOverrides)
            if (other.IsAlive() && other.groundSettingsAsset.TryGetLoadedAsset(out var settings))
                _currentVisualBlend = _currentVisualBlend.LerpedTo(settings.GetValues(), other.amount);
        ShowSky();
    }

    private void ShowSky()
    {
        if (SkyboxMaterial is { } sky)
        {
            ref readonly var blend = ref _currentVisualBlend;
            var backing = CurrentLightingSettings.FinalSkyboxBackingColor;
            sky.SetTexture(CubeId, blend.a.skyboxTexture);
            sky.SetTexture(CubeBId, blend.b.skyboxTexture);
            sky.SetColor(CubeColorId, blend.a.FinalSkyboxColor * backing);
            sky.SetColor(CubeColorBId, blend.b.FinalSkyboxColor * backing);
            // Much activity may lead beyond the lighter colouring.
            sky.SetFloat(LerpToBAmountId, Numbers.Clamp01(blend.t));
        }
        if (this != MainActive || !MainCamera.Instance.IsAlive()) return;
        RenderSettings.FogDensity = CurrentLightingSettings.FinalFogDensity;
        if (MainCamera.MainCameraObject is not { } camera) return;
        camera.Skybox = SkyboxMaterial;
        // The other layer already holds the next background.
        camera.CullingMask = camera.CullingMask & ~BackgroundLayers | 1u << ObjectLayer;
    }

    private Look GetLookOfTrack()
    {
        if ((TrackDataHandle?.Data ?? TrackData) is not { TrackDataSections.Count: > 0 } track) return default;
        var shown = track.BackgroundsAtTime.GetElementOrDefault(BackgroundIndex);
        var index = Limit(track.GetTrackDataSectionIndexForTick(CurrentTrackTick));
        var section = track.TrackDataSections.GetElementOrDefault(index);
        var look = GetColouringOf(section);

        var profile = PlayState != null && TrackData != null
            ? BackgroundSystem.Instance?.GetCurrentTrackActivityCurveProfile() : null;
        if (profile is { curves.Length: 0 }) profile = null;

        var activity = 1f;
        if (track.Setup?.SetupParameters.playType == PlayType.Endless && Limit(index + 1) != index)
        {
            var next = track.TrackDataSections.GetElementOrDefault(Limit(index + 1));
            if (CrossOver(track, section, next, profile != null, ref look, out activity)) section = next;
        }

        var answersToPlay = look.a.isSet == look.b.isSet && activity > 0f && profile != null && HasAlternates(section);
        if (!answersToPlay) return look;
        return new Look(section.alternateDarkGroundSettings, section.alternateLightGroundSettings,
            activity * profile!.GetCurveTotal(PlayState!.CurrentTrackTick, PlayState));

        int Limit(int i) => Math.Max(shown.startSection, Math.Min(shown.endSection, i));
    }

    private Look GetColouringOf(in PlayableTrackDataSection section)
    {
        if (section.facetedGroundSettings.IsNullOrEmpty())
            return new Look(section.defaultGroundSettings, section.defaultGroundSettings, 0f);
        // What follows the end of the track looks as the end did.
        var tick = CurrentTrackTick > section.EndTick ? section.facetedGroundSettings![^1].Tick : CurrentTrackTick;
        var blend = BlendHelper.GetBlendForTime(section.facetedGroundSettings, tick);
        return new Look(blend.a.groundSettings, blend.b.groundSettings, blend.t);
    }

    /// <summary>
    /// In endless play the last four beats lead to the next colouring: in the first the answer to the play fades, in
    /// the second and third the colourings change, in the last the answer comes back.
    /// </summary>
    /// <returns>Whether the next section's colouring holds already.</returns>
    private bool CrossOver(
        PlayableTrackData track, in PlayableTrackDataSection section, in PlayableTrackDataSection next, bool hasProfile,
        ref Look look, out float activity)
    {
        var start = track.GetTrackTickOffsetByBeats(next.StartTick, -4f);
        var x = CurrentTrackTick.LinearMap(start, next.StartTick);
        activity = Math.Max(Numbers.Clamp01(1f - 4f * x), Numbers.Clamp01(4f * x - 3f));
        var change = Numbers.Clamp01(2f * x - 0.5f);
        if (change >= 1f)
        {
            look = new Look(next.defaultGroundSettings, next.defaultGroundSettings, 0f);
            return true;
        }
        if (change > 0f) look = new Look(GetRestingColouring(section), GetRestingColouring(next), change);
        return false;

        FacetedGroundSettings? GetRestingColouring(in PlayableTrackDataSection s) =>
            hasProfile && HasAlternates(s) ? s.alternateDarkGroundSettings : s.defaultGroundSettings;
    }

    private static bool HasAlternates(in PlayableTrackDataSection section) =>
        section.alternateDarkGroundSettings.IsAlive() && section.alternateLightGroundSettings.IsAlive();

    private struct Look(FacetedGroundSettings? a, FacetedGroundSettings? b, float t)
    {
        public FacetedGroundSettings.Values a = a.GetValues(), b = b.GetValues();
        public float t = t;
    }
}
