/*
 * Answers lookups from dictionaries that Index and AddFallbacks fill, so a result depends on which
 * lists have been indexed so far. Backgrounds and colourings are found by GUID, and for one that
 * is missing the fallback methods look up a substitute id and resolve it in the same dictionaries.
 * Invalid or unknown ids give null. The class also numbers backgrounds across all lists and picks
 * the activity profile the player chose.
 */
using static Zelk.Backgrounds.FacetedGroundSettingsAlternatesMap;

namespace Zelk.Backgrounds;

/// <summary>Knows every background and colouring by its GUID. What was registered first stays.</summary>
public partial class BackgroundSystem : GameSystemSingleton<BackgroundSystem, BackgroundSystemSettings>
{
    private readonly Dictionary<string, BackgroundAssetReference> _backgrounds = [];
    private readonly Dictionary<string, FacetedGroundSettingsAssetReference> _groundSettings = [];
    /// <summary>
    /// Keyed by the GUID of the background, not of the colouring.
    /// </summary>
    private readonly Dictionary<string, FacetedGroundSettingsAssetReference> _defaultGroundSettings = [];
    /// <summary>
    /// Holds ids and not references, so a fallback may be registered before the list that contains
    /// it is indexed.
    /// </summary>
    private readonly Dictionary<string, BackgroundId> _backgroundFallbacks = [];
    private readonly Dictionary<string, FacetedGroundSettingsId> _coloringFallbacks = [];
    private readonly Dictionary<string, FacetedGroundSettingsAlternate> _alternates = [];

    public static UtilityBackgroundList? UtilityBackgrounds => Settings.Alive()?.utilityBackgroundList.Alive();

    public static BackgroundAssetReference? DefaultBackground => UtilityBackgrounds?.defaultBackground;

    public static BackgroundAssetReference? DefaultCustomBackground => UtilityBackgrounds?.defaultCustomBackground;

    /// <summary>
    /// Null for a negative or too large option, which leaves nothing to override.
    /// </summary>
    public static BackgroundAssetReference? DebugOverrideBackground =>
        Instance?.GetBackgroundByIndex(DebugOptions.DebugBackgroundOverride);

    public BackgroundAssetReference? GetBackground(BackgroundId id) =>
        id.IsValid ? _backgrounds.GetValueOrDefault(id.backgroundId!) : null;

    public FacetedGroundSettingsAssetReference? GetGroundSettings(FacetedGroundSettingsId id) =>
        id.IsValid ? _groundSettings.GetValueOrDefault(id.id!) : null;

    /// <summary>
    /// A null GUID is replaced before the lookup, as the dictionary would throw on it.
    /// </summary>
    public FacetedGroundSettingsAssetReference? GetDefaultGroundSettingsForBackground(string? guid) =>
        _defaultGroundSettings.GetValueOrDefault(guid ?? "");

    /// <summary>None for a background that has none. Where the fallback is missing too, one that says so.</summary>
    public BackgroundAssetReference? GetBackgroundFallback(BackgroundId id)
    {
        if (!id.IsValid || !_backgroundFallbacks.TryGetValue(id.backgroundId!, out var fallback)) return null;
        var reference = GetBackground(fallback);
        // The registered fallback is used if it has an asset. Otherwise the placeholder of the
        // utility list steps in, and without a utility list the caller gets the reference as it
        // is, which may be null.
        return reference.HasAsset() || UtilityBackgrounds is not { } utility ? reference : utility.noDlcBackgroundFound;
    }

    /// <summary>
    /// Null when the fallback is itself unknown; unlike backgrounds, colourings have no
    /// placeholder.
    /// </summary>
    public FacetedGroundSettingsAssetReference? GetColoringFallback(FacetedGroundSettingsId id) =>
        id.IsValid && _coloringFallbacks.TryGetValue(id.id!, out var fallback) ? GetGroundSettings(fallback) : null;

    /// <summary>The lighter and the darker colouring that stand in for one.</summary>
    public FacetedGroundSettingsAlternate GetAlternateGroundSettings(FacetedGroundSettingsAssetReference? original) =>
        _alternates.GetValueOrDefault(original?.Guid ?? "");

    /// <summary>Counted through all lists.</summary>
    public BackgroundAssetReference? GetBackgroundByIndex(int index)
    {
        // With lists of 3 and 4 backgrounds, index 5 passes the first list, becomes 2 and gives
        // the third of the second list. An index past the last list gives null. The numbering
        // follows the order in which the lists were taken.
        if (index < 0) return null;
        foreach (var list in _backgroundLists)
        {
            var backgrounds = list.GetBackgrounds();
            if (index < backgrounds.Count) return backgrounds[index];
            index -= backgrounds.Count;
        }
        return null;
    }

    /// <summary>How strongly the player wants to see the world answer to the play.</summary>
    public TrackActivityCurveProfile? GetCurrentTrackActivityCurveProfile()
    {
        var profiles = Settings.Alive()?.trackActivityCurveProfiles.Alive()?.baseProfiles;
        var chosen = (PlayerSettingsData.Instance?.BackgroundTrackActivityCurveProfile).GetValue();
        // The choice is clamped, so a stored index of 5 with 3 profiles gives the last one, at
        // index 2. Without profiles there is nothing to clamp to, and the result is null.
        return profiles.IsNullOrEmpty() ? null : profiles![chosen.Clamp(0, profiles.Length - 1)];
    }
}
