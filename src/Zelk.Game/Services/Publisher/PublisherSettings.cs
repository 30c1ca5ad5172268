namespace MarluneKit;

/// <summary>
/// What only whoever publishes the game can fill in. All addresses are empty as long as nobody does, and the game then asks
/// nobody and sends nothing.
/// </summary>
[StoredType("PublisherSettings")]
public sealed class PublisherSettings : DataAsset
{
    /// <summary>A JSON file that says which version may still be used.</summary>
    public string configurationAddress = "";

    /// <summary>Where players find the game, its newest version and the place to rate it.</summary>
    public string gamePage = "";
    public string helpPage = "";

    /// <summary>Takes events as JSON.</summary>
    public string eventsAddress = "";

    /// <summary>Goes with the events, so that their receiver knows whose they are.</summary>
    public string writeKey = "";
    public string eventSource = "";
    public bool analyticsEnabled;

    /// <summary>So many events are sent at once.</summary>
    public int flushAt = 1;

    /// <summary>In seconds; fewer events wait no longer.</summary>
    public int flushInterval = 10;

    /// <summary>After the start; 0 for never. The game asks for the rating prompt by itself, too.</summary>
    public float ShowRateMeAfterMinutes;

    public static PublisherSettings Instance => ContentStore.Load<PublisherSettings>("settings", "Publisher") ?? new PublisherSettings();
}
