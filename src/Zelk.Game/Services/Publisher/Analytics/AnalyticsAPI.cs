using System.Collections;
using System.Text.Json.Nodes;

namespace MarluneKit.Analytics;

/// <summary>
/// Tells the publisher how the game is used, if they have said where. Events wait for a network as long as it takes, also past
/// the end of the program, and arrive in their order.
/// </summary>
public sealed partial class AnalyticsAPI : Component
{
    private const string VersionKey = "AppVersion", QueueKey = "OfflineAnalyticsQueue";

    private readonly JsonObject globalMetaData = [];
    private AnalyticsOfflineEventQueue offlineQueue = new();
    private EventSender? analytics;

    static AnalyticsAPI() => StaticState.OnReset(static () => Instance = null);

    /// <summary>None without an address.</summary>
    public static AnalyticsAPI? Instance { get; private set; }

    public static string ProductID => "zelk.zu";

    public static string ProductName => "Zelk Zu";

    public static string ProductVersion => App.Version;

    /// <summary>The game has no accounts of the publisher's, and hands on none of any platform's.</summary>
    private static string AccountId => "";

    public string GetEventSource() => PublisherSettings.Instance.eventSource;

    /// <summary>Goes with every event from now on. The first value for a key stays.</summary>
    public void SetGlobalMetaData(MetaDataKeyNames key, string value) => globalMetaData.TryAdd(GetKey(key), value);

    public void SetGlobalMetaData(MetaDataKeyNames key, int value) => globalMetaData.TryAdd(GetKey(key), value);

    public void Track(Actions name, JsonObject? properties) => Add("track", GetName(name), properties, $"Track() with name: {name} and ");

    public void Screen(Actions title, JsonObject? properties)
    {
        Add("screen", GetName(title), properties, $"Screen() with name:{title} and ");
        if (analytics != null) Log.Info($"Fired AnalyticsAPI.Screen() with title: {title} and properties: {ApplyGlobalMetaData(properties).ToJsonString()}");
    }

    public void Identify(string userId, JsonObject? traits) => Add("identify", userId, traits, "Identify() with ");

    public void Group(string groupId, JsonObject? traits)
    {
        if (analytics != null) Add("group", groupId, traits, "");
    }

    /// <summary>In the next frame, for what happens while others still start.</summary>
    public IEnumerator TrackDelayed(Actions name, JsonObject? properties)
    {
        yield return null;
        Track(name, properties);
    }

    public IEnumerator IdentifyDelayed(string userId, JsonObject? traits)
    {
        yield return null;
        Identify(userId, traits);
    }

    /// <summary>What was given, then what goes with every event, and the time.</summary>
    public JsonObject ApplyGlobalMetaData(JsonObject? traits)
    {
        var merged = traits?.DeepClone().AsObject() ?? [];
        foreach (var (key, value) in globalMetaData) merged.TryAdd(key, value?.DeepClone());
        merged["timestamp"] = DateTime.Now.ToString("G", App.PlayerCulture);
        return merged;
    }

    /// <summary>What has not arrived yet goes on waiting at the next start.</summary>
    public void SaveOfflineEvents()
    {
        if (offlineQueue.Count > 0) Preferences.Set(QueueKey, offlineQueue.ToText());
        else ClearOfflineQueue();
    }

    protected override void OnCreated()
    {
        Instance = this;
        var settings = PublisherSettings.Instance;
        SetGlobalMetaData(MetaDataKeyNames.GameId, ProductID);
        SetGlobalMetaData(MetaDataKeyNames.GameName, ProductName);
        SetGlobalMetaData(MetaDataKeyNames.EventSource, settings.eventSource);
        if (!settings.analyticsEnabled) return;
        analytics = new EventSender(settings);
        ReadOfflineEvents();
    }

    protected override void OnStart()
    {
        CheckForApplicationUpdate();
        TrackOpened(isFromBackground: false);
    }

    protected override void OnUpdate()
    {
        if (analytics?.Update(offlineQueue) == true && offlineQueue.Count == 0) ClearOfflineQueue();
    }

    protected override void OnApplicationFocus(bool focused)
    {
        if (focused) TrackOpened(isFromBackground: true);
        else
        {
            TrackLostFocus();
            SaveOfflineEvents();
            Preferences.Save();
        }
    }

    protected override void OnApplicationQuit()
    {
        TrackQuit();
        SaveOfflineEvents();
    }

    private static void ClearOfflineQueue() => Preferences.Delete(QueueKey);

    /// <param name="call">For the log, which no player's id goes into.</param>
    private void Add(string type, string name, JsonObject? properties, string call)
    {
        var merged = ApplyGlobalMetaData(properties);
        if (analytics != null) offlineQueue.Add(new AnalyticsOfflineEvent(type, name, merged, System.Guid.NewGuid().ToString("N")));
        else Log.Info($"Analytics disabled - Attempted to fire AnalyticsAPI.{call}properties: {merged.ToJsonString()}");
    }

    private void ReadOfflineEvents()
    {
        try
        {
            offlineQueue = AnalyticsOfflineEventQueue.FromText(Preferences.GetString(QueueKey));
            if (offlineQueue.Count > 0) Log.Info($"[OFFLINE] Processing Offline Queue {offlineQueue.Count}");
        }
        catch (Exception e) when (e is System.Text.Json.JsonException or InvalidOperationException)
        {
            Log.Error($"[Offline] Couldn't deserialize offline queue: {e.Message}");
        }
    }
}
