/*
 * Serves as the lookup point for backgrounds and colourings, with base methods that find nothing.
 * Each virtual lookup returns null, or a pair of nulls, until a derived class overrides it, so
 * callers must cope with null. The static defaults read UtilityBackgrounds on each access and are
 * null while it is unset.
 */
namespace Zelk.Backgrounds;

/// <summary>Knows every background and colouring by its GUID.</summary>
public class BackgroundSystem : GameSystemSingleton<BackgroundSystem, BackgroundSystemSettings>
{
    /// <summary>
    /// Clearing the list on a reset also makes both defaults null, since they are read through it.
    /// </summary>
    static BackgroundSystem() => StaticState.OnReset(static () => UtilityBackgrounds = null);

    public static UtilityBackgroundList? UtilityBackgrounds { get; set; }

    public static BackgroundAssetReference? DefaultBackground => UtilityBackgrounds?.defaultBackground;

    public static BackgroundAssetReference? DefaultCustomBackground => UtilityBackgrounds?.defaultCustomBackground;

    public static BackgroundAssetReference? DebugOverrideBackground => null;

    public virtual BackgroundAssetReference? GetBackground(BackgroundId id) => null;

    public virtual BackgroundAssetReference? GetBackgroundFallback(BackgroundId id) => null;

    public virtual FacetedGroundSettingsAssetReference? GetGroundSettings(FacetedGroundSettingsId id) => null;

    public virtual FacetedGroundSettingsAssetReference? GetColoringFallback(FacetedGroundSettingsId id) => null;

    public virtual FacetedGroundSettingsAssetReference? GetDefaultGroundSettingsForBackground(string? guid) => null;

    /// <summary>The lighter and the darker colouring that stand in for one.</summary>
    public virtual (FacetedGroundSettingsAssetReference? light, FacetedGroundSettingsAssetReference? dark)
        GetAlternateGroundSettings(FacetedGroundSettingsAssetReference? original) => default;
}
