using System.Text.Json.Nodes;
using Marlune.RateMeExperience;
using MarluneKit.Analytics;

namespace MarluneKit;

/// <summary>Stands in for the game where a publisher tries their addresses without it.</summary>
public sealed class GameStub : Component
{
    public void OpenRateUs() => RateMeManager.Instance.Alive()?.ShowPopup();

    protected override void OnStart()
    {
        if (AnalyticsAPI.Instance.Alive() is not { } analytics) return;
        analytics.Screen(AnalyticsAPI.Actions.GameOnboarding, null);
        analytics.Track(AnalyticsAPI.Actions.GameCompleted, new JsonObject { [AnalyticsAPI.GetKey(AnalyticsAPI.MetaDataKeyNames.PackageName)] = "" });
    }
}
