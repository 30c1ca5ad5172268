/*
 * Works out the colours, fog and sky of a layer for the current tick. UpdateBackgroundLighting
 * gets two sets of values and the amount between them from GetLookOfTrack, or the background's
 * default colours if the track gives none. It then thickens the fog around a change of background,
 * lays the registered overrides on top and calls ShowSky. The result stays in _currentVisualBlend,
 * from which ApplyLightingSettings and the public properties read, so they show the state of the
 * last update.
 */
using Colouring = Zelk.Rendering.BlendHelper.BlendResult<Zelk.Backgrounds.FacetedGroundSettingsAtTime>;

namespace Zelk.Backgrounds;

/// <summary>How ground, air and sky look now: by the place on the track, and by how it is played.</summary>
public sealed partial class BackgroundActiveLayer
{
    private static readonly int CubeId = ShaderIds.Of("_Cube"), CubeBId = ShaderIds.Of("_CubeB");
    private static readonly int CubeColorId = ShaderIds.Of("_CubeColor"), CubeColorBId = ShaderIds.Of("_CubeColorB");
    private static readonly int LerpToBAmountId = ShaderIds.Of("_LerpToBAmount");

    private static readonly uint BackgroundLayers = Layers.Background.Mask | Layers.Background2.Mask;

    /// <summary>
    /// Applied in list order, each on the result of those before it, so with several overrides the
    /// order changes the outcome.
    /// </summary>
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
            // The copy is kept as long as the settings name the same original. A changed original
            // or a destroyed copy leads to a new one, and the old copy is destroyed first so that
            // they don't pile up.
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
        // Not set when GetLookOfTrack returned its default, as it does for a track without
        // sections.
        if (!look.a.isSet)
        {
            if (Background is { } background)
                _backupGroundSettingsScope.ChangeReference(background.defaultColourSettings);
            look.a = look.b = (Background?.defaultColourSettings).GetLoadedAsset().GetValues();
            look.t = 0f;
        }
        // Applied before the overrides, whose own fog density is therefore not thickened.
        var mist = GetMist();
        look.a.lighting.fogDensity *= mist;
        look.b.lighting.fogDensity *= mist;
        _currentVisualBlend = new FacetedGroundSettingsBlendResult(look.a, look.b, look.t);
        // Overrides whose settings haven't loaded are passed over and join in on a later update.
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
            sky.SetFloat(LerpToBAmountId, blend.t.Clamp01());
        }
        // The sky material belongs to this layer, but fog and camera are shared, so only the main
        // active layer may write them.
        if (this != MainActive || !MainCamera.Instance.IsAlive()) return;
        RenderSettings.FogDensity = CurrentLightingSettings.FinalFogDensity;
        if (MainCamera.MainCameraObject is not { } camera) return;
        camera.Skybox = SkyboxMaterial;
        // The other layer already holds the next background.
        camera.CullingMask = camera.CullingMask & ~BackgroundLayers | 1u << ObjectLayer;
    }

    /// <summary>Where one background follows another, both lie in mist: nobody sees the one go and the other come.</summary>
    private float GetMist()
    {
        const float Thickest = 9f, Lasts = 2f;
        // With fewer than two backgrounds there is no change to hide, and the fog stays as it is.
        if ((TrackDataHandle?.Data ?? TrackData)?.BackgroundsAtTime is not { Count: > 1 } all) return 1f;
        var near = 0f;
        // Begins at 1 because nothing comes before the first background. Changes more than two
        // seconds away give a negative value, which loses against the 0 in near.
        for (var i = 1; i < all.Count; i++)
            near = Math.Max(near, 1f - MathF.Abs((CurrentTrackTick - all[i].startTick).ToSecondsFloat()) / Lasts);
        // Squared, so the mist gathers late: two seconds from the change the factor is 1, one
        // second away 1 + 8 * 0.25 = 3, at the change 9.
        return 1f + (Thickest - 1f) * near * near;
    }

    /// <summary>
    /// Finds the section, takes its colouring, and adds the answer to the play. The amount in the
    /// result means one of two things: progress from one colouring to the next during a change, or
    /// the step from dark to light at rest.
    /// </summary>
    private Look GetLookOfTrack()
    {
        if ((TrackDataHandle?.Data ?? TrackData) is not { TrackDataSections: { Count: > 0 } sections } track)
            return default;
        var shown = track.BackgroundsAtTime.GetElementOrDefault(BackgroundIndex);
        // Keeps the layer within the sections of its own background. If that has sections 2 to 4,
        // a tick in section 1 gives 2 and one in section 6 gives 4.
        var index = Limit(track.GetTrackDataSectionIndexForTick(CurrentTrackTick));
        var colouring = GetColouringOf(sections[index], CurrentTrackTick);
        var activity = 1f;
        // The next song may be played in another background: that one begins in the colours in which this one ends.
        if (track.Setup?.SetupParameters.playType == PlayType.Endless && index + 1 is var next && next < sections.Count)
            CrossOver(track, CurrentTrackTick, sections[index], sections[next], ref colouring, out activity);

        var profile = PlayState != null && TrackData != null
            ? BackgroundSystem.Instance?.GetCurrentTrackActivityCurveProfile() : null;
        // Without activity curves the alternates stay unused and the plain ground settings are
        // blended.
        if (profile is not { curves.Length: > 0 })
            return new Look(colouring.a.groundSettings.GetValues(), colouring.b.groundSettings.GetValues(),
                colouring.t);
        // PlayState can't be null where it is used: without it no profile was fetched, and the
        // method has returned above.
        var answer = activity > 0f ? activity * profile.GetCurveTotal(PlayState!.CurrentTrackTick, PlayState) : 0f;
        // During a change the amount is taken up by the change itself, so the answer is worked
        // into both ends instead.
        if (colouring.t > 0f && colouring.t < 1f)
            return new Look(Answer(colouring.a, answer), Answer(colouring.b, answer), colouring.t);
        // Outside a change one end is shown alone, which frees the amount to carry the answer
        // between the alternates.
        var now = colouring.t < 1f ? colouring.a : colouring.b;
        return HasAlternates(now)
            ? new Look(now.alternateDark.GetValues(), now.alternateLight.GetValues(), answer)
            : new Look(now.groundSettings.GetValues(), now.groundSettings.GetValues(), 0f);

        int Limit(int i) =>
            Math.Max(shown.startSection, Math.Min(shown.endSection, i)).Clamp(0, sections.Count - 1);
    }

    private static Colouring GetColouringOf(in PlayableTrackDataSection section, TrackTick tick)
    {
        var usual = new FacetedGroundSettingsAtTime
        {
            groundSettings = section.defaultGroundSettings,
            alternateDark = section.alternateDarkGroundSettings,
            alternateLight = section.alternateLightGroundSettings,
        };
        // A section without entries of its own shows its defaults, the same at both ends, so the
        // amount has no effect.
        if (section.facetedGroundSettings.IsNullOrEmpty()) return new(usual, usual, 0f);
        // The music begins a little before the first one. What follows the end of the track looks as the end did.
        tick = tick > section.EndTick ? section.facetedGroundSettings![^1].Tick : tick.Max(section.facetedGroundSettings![0].Tick);
        var blend = BlendHelper.GetBlendForTime(section.facetedGroundSettings, tick);
        // The later end decides: if its ground settings are gone, the whole blend is dropped for
        // the section's alternates.
        if (blend.b.groundSettings.IsAlive()) return blend;
        // Cleared so that the section's default ground isn't taken for what this entry wanted; the
        // alternates are what is left.
        usual.groundSettings = null;
        return new(usual, usual, 0f);
    }

    /// <summary>
    /// In endless play the last four beats lead to the next colouring: in the first the answer to the play fades, in
    /// the second and third the colourings change, in the last the answer comes back.
    /// </summary>
    private static void CrossOver(
        PlayableTrackData track, TrackTick tick, in PlayableTrackDataSection section, in PlayableTrackDataSection next,
        ref Colouring colouring, out float activity)
    {
        var start = track.GetTrackTickOffsetByBeats(next.StartTick, -4f);
        // Runs from 0 at four beats before the next section to 1 at its start, so one beat is
        // 0.25.
        var x = tick.LinearMap(start, next.StartTick);
        // Falls from 1 to 0 in the first beat and rises again in the last: x = 0.125 gives 0.5,
        // 0.25 to 0.75 give 0, 0.875 gives 0.5.
        activity = Math.Max((1f - 4f * x).Clamp01(), (4f * x - 3f).Clamp01());
        // Before the last four beats the colouring stays as it came in, with an activity of 1.
        if (x <= 0f) return;
        // Both ends are taken at fixed ticks, so entries within the last four beats don't disturb
        // the change.
        var (from, to) = (GetColouringOf(section, start), GetColouringOf(next, next.StartTick));
        // The amount is 0 up to x = 0.25, 0.5 in the middle and 1 from x = 0.75, just while the
        // activity is 0.
        colouring = new(from.t < 1f ? from.a : from.b, to.b, (2f * x - 0.5f).Clamp01());
    }

    /// <summary>A colouring as the play has moved it; at rest it is the darker one.</summary>
    private static FacetedGroundSettings.Values Answer(in FacetedGroundSettingsAtTime colouring, float answer) =>
        HasAlternates(colouring)
            ? FacetedGroundSettings.Values.Lerp(
                colouring.alternateDark.GetValues(), colouring.alternateLight.GetValues(), answer)
            : colouring.groundSettings.GetValues();

    /// <summary>
    /// Both are needed, as the answer moves between them; with one alone the ground settings are
    /// used.
    /// </summary>
    private static bool HasAlternates(in FacetedGroundSettingsAtTime colouring) =>
        colouring.alternateDark.IsAlive() && colouring.alternateLight.IsAlive();

    private struct Look(in FacetedGroundSettings.Values a, in FacetedGroundSettings.Values b, float t)
    {
        /// <summary>
        /// Open to change, because UpdateBackgroundLighting puts in the fallback colours and scales
        /// the fog in place.
        /// </summary>
        public FacetedGroundSettings.Values a = a, b = b;
        public float t = t;
    }
}
