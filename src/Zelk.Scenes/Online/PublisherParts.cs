using MarluneKit;

namespace Zelk.Scenes;

/// <summary>What runs beside the game for whoever publishes it. Without their addresses there is nothing.</summary>
internal static class PublisherParts
{
    public static void Add()
    {
        var settings = PublisherSettings.Instance;
        if (settings.configurationAddress != "")
            new SceneObject("Remote configuration").Add<RemoteConfigController>().updateViewTemplate = ContentStore.Load<SceneObject>(UpdateNotice.Guid);
    }
}
