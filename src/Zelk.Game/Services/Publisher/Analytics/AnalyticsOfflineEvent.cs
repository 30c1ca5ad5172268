using System.Text.Json.Nodes;

namespace MarluneKit.Analytics;

/// <summary>Something that happened and has not been told yet.</summary>
/// <param name="Type">"track", or "screen" for a view of one.</param>
/// <param name="Id">By which its receiver knows an event that comes a second time.</param>
public sealed record AnalyticsOfflineEvent(string Type, string ActionKey, JsonObject Properties, string Id);
