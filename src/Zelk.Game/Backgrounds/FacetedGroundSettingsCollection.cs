namespace Zelk.Backgrounds;

/// <summary>Colourings under the names that charts call them by.</summary>
public class FacetedGroundSettingsCollection : LoadingHandleDataAsset
{
    public List<GroundSettings> colletion = [];

    /// <summary>The colouring of that name; none where there is none.</summary>
    public FacetedGroundSettingsAssetReference? GetSettingsForName(string? settingsName)
    {
        foreach (var settings in colletion)
            if (settings.name == settingsName) return settings.groundSettings.GetReference();
        return null;
    }

    public FacetedGroundSettingsAssetReference? GetDefault() =>
        colletion.GetFirstElementOrDefault().groundSettings.GetReference();

    public struct GroundSettings
    {
        public string? name;
        public FacetedGroundSettingsId groundSettings;
    }
}
