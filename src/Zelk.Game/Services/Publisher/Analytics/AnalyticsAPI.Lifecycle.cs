/*
 * Turns start, loss of focus, end and a change of version into events, which all go through Track
 * with the account and the game's name added by WithPlayer. CheckForApplicationUpdate compares the
 * version kept in Preferences with the running one and then stores the latter, so a version is
 * reported at its first start only.
 */
using System.Text.Json.Nodes;

namespace MarluneKit.Analytics;

/// <summary>What the program itself tells: that it came, went, and is a new one.</summary>
public sealed partial class AnalyticsAPI
{
    public void TrackOpened(bool isFromBackground)
    {
        var properties = new JsonObject { [GetKey(MetaDataKeyNames.FromBackground)] = isFromBackground, [GetKey(MetaDataKeyNames.Version)] = ProductVersion };
        Track(Actions.ApplicationOpened, WithPlayer(properties));
    }

    public void TrackLostFocus() => Track(Actions.ApplicationBackgrounded, WithPlayer([]));

    public void TrackQuit() => Track(Actions.ApplicationClosed, WithPlayer([]));

    /// <summary>The first start ever, or the first one of a new version.</summary>
    private void CheckForApplicationUpdate()
    {
        var known = Preferences.GetString(VersionKey);
        // With "1.0" stored and "1.1" running an update is reported, with equal texts nothing. Any
        // difference counts, a step back to an older version too.
        if (known == "")
            StartRoutine(TrackDelayed(Actions.ApplicationInstalled, WithPlayer(new JsonObject { [GetKey(MetaDataKeyNames.Version)] = ProductVersion })));
        else if (known != ProductVersion) StartRoutine(TrackDelayed(Actions.ApplicationUpdated, WithPlayer([])));
        Preferences.Set(VersionKey, ProductVersion);
    }

    /// <summary>
    /// Writes into the object it is given and returns that same one, so callers pass a fresh
    /// object.
    /// </summary>
    private static JsonObject WithPlayer(JsonObject properties)
    {
        properties[GetKey(MetaDataKeyNames.UserName)] = AccountId;
        properties[GetKey(MetaDataKeyNames.GameName)] = ProductName;
        return properties;
    }
}
