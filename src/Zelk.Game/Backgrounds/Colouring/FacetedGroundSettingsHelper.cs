namespace Zelk.Backgrounds;

public static class FacetedGroundSettingsHelper
{
    /// <summary>Not set for a missing colouring.</summary>
    public static FacetedGroundSettings.Values GetValues(this FacetedGroundSettings? settings) => new(settings);
}
