using System.Text.Json;

namespace MarluneKit;

/// <summary>Reads at the start what the publisher has to say to all versions of the game, above all which are too old.</summary>
public sealed class RemoteConfigController : Component
{
    private const string MIN_APP_VERSION = "MinAppVersion", COUNTRY_CODES = "CountryCodes";

    /// <summary>The first menu waits no longer for an answer.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <summary>Shown in place of the first menu when this version is too old.</summary>
    public SceneObject? updateViewTemplate;

    private readonly Dictionary<string, object> _remoteConfigDictionary = [];
    private string _minAppVersion = "1.0";
    private List<string> _countryCodes = [];
    private bool _configFlowComplete;

    static RemoteConfigController() => StaticState.OnReset(static () => Instance = null);

    /// <summary>None without an address.</summary>
    public static RemoteConfigController? Instance { get; private set; }

    /// <summary>The values are there, or will not come.</summary>
    public bool IsReady => _configFlowComplete;

    /// <summary>Empty until the values have come.</summary>
    public IReadOnlyDictionary<string, object> RemoteConfigDictionary() => _remoteConfigDictionary;

    /// <summary>This version is older than the lowest that may still be used.</summary>
    public bool AppUpdateRequired() => IsOlder(App.Version, _minAppVersion);

    public static Dictionary<string, string> GetRemoteConfigDefaults() => new() { [MIN_APP_VERSION] = "1.0", [COUNTRY_CODES] = "IN,BR" };

    /// <summary>Number by number: 1.2 is older than 1.10, and the same as 1.2.0. What is no number counts as 0.</summary>
    public static bool IsOlder(string installed, string lowest)
    {
        var (own, needed) = (installed.Split('.'), lowest.Split('.'));
        for (var i = 0; i < Math.Max(own.Length, needed.Length); i++)
            if (Part(own, i).CompareTo(Part(needed, i)) is not 0 and var order) return order < 0;
        return false;

        static int Part(string[] parts, int i) => int.TryParse(parts.GetElementOrDefault(i), out var number) ? number : 0;
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnStart() => _ = FetchRemoteConfigDataAsync();

    private async Task FetchRemoteConfigDataAsync()
    {
        try
        {
            Log.Info("RemoteConfigController.Start: Fetching remote config data...");
            ApplyRemoteConfig(await Web.Get(PublisherSettings.Instance.configurationAddress, Patience));
            Log.Info($"RemoteConfigController.OnFetchRemoteConfigDataComplete: Remote data loaded and ready for use. Last fetch time {DateTime.UtcNow:u}.");
        }
        catch (Exception e)
        {
            // Whatever it was: nobody has to wait for it.
            Log.Warning($"RemoteConfigController.OnFetchRemoteConfigDataComplete: Unsuccessful fetch - LastFetchStatus: {e.Message}.");
        }
        _configFlowComplete = true;
    }

    /// <summary>All values or none.</summary>
    private void ApplyRemoteConfig(string json)
    {
        var values = GetRemoteConfigDefaults();
        using var document = JsonDocument.Parse(json);
        foreach (var key in values.Keys.ToArray())
            if (document.RootElement.TryGetProperty(key, out var value)) values[key] = value.GetString() ?? "";
        (_minAppVersion, _countryCodes) = (values[MIN_APP_VERSION], [.. values[COUNTRY_CODES].Split(',')]);
        (_remoteConfigDictionary[MIN_APP_VERSION], _remoteConfigDictionary[COUNTRY_CODES]) = (_minAppVersion, _countryCodes);
    }
}
