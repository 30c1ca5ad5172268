using Marlune.RateMeExperience;
using MarluneKit;
using MarluneKit.Analytics;

namespace Zelk.Scenes;

/// <summary>What runs beside the game for whoever publishes it. Without their addresses there is nothing.</summary>
internal static class PublisherParts
{
    public static void Add()
    {
        var settings = PublisherSettings.Instance;
        // The others tell it what happens.
        if (settings.eventsAddress != "") new SceneObject("Analytics").Add<AnalyticsAPI>();
        if (settings.configurationAddress != "")
            new SceneObject("Remote configuration").Add<RemoteConfigController>().updateViewTemplate = ContentStore.Load<SceneObject>(UpdateNotice.Guid);
        if (settings.gamePage != "") new SceneObject("Rating").Add<RateMeManager>()._rateMeViewTemplate = ContentStore.Load<SceneObject>(RatingPrompt.Guid);
    }
}
