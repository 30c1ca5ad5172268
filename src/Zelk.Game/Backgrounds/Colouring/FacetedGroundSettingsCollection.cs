namespace Zelk.Backgrounds;

/// <summary>Colourings under the names that charts call them by.</summary>
[StoredType("FacetedGroundSettingsCollection")]
public class FacetedGroundSettingsCollection : LoadingHandleDataAsset
{
    public List<GroundSettings> colletion = [];

    /// <summary>-1 where there is none.</summary>
    public int GetIndexOfGroundSettingsName(string? settingsName) =>
        colletion.FindIndex(settings => settings.name == settingsName);

    /// <summary>The colouring of that name; none where there is none.</summary>
    public FacetedGroundSettingsAssetReference? GetSettingsForName(string? settingsName)
    {
        foreach (var settings in colletion)
            if (settings.name == settingsName) return settings.groundSettings.GetReference();
        return null;
    }

    /// <summary>The name so many steps on, round and round; an unknown name counts as the first.</summary>
    public string? GetNext(string? settingsName, int direction)
    {
        var index = Math.Max(GetIndexOfGroundSettingsName(settingsName), 0) + direction;
        return colletion.Count == 0 ? null : colletion[index.Repeat(colletion.Count)].name;
    }

    public FacetedGroundSettingsAssetReference? GetDefault() =>
        colletion.GetFirstElementOrDefault().groundSettings.GetReference();

    public struct GroundSettings
    {
        public string? name;
        public FacetedGroundSettingsId groundSettings;
    }
}
