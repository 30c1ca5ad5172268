/*
 * Holds waiting events in memory, oldest first, and turns them into JSON text and back so that
 * they can outlast the program. A sender copies some from the front with GetFirst and takes them
 * out with Remove once they are done with.
 */
using System.Text.Json;

namespace MarluneKit.Analytics;

/// <summary>Events in their order. Of very many only the newest stay: some players never have a network.</summary>
public sealed class AnalyticsOfflineEventQueue
{
    public const int MostEvents = 1000;

    private readonly List<AnalyticsOfflineEvent> _events = [];

    public int Count => _events.Count;

    public static AnalyticsOfflineEventQueue FromText(string text)
    {
        var queue = new AnalyticsOfflineEventQueue();
        if (text == "") return queue;
        // The text "null" gives an empty queue, and entries lacking one of the three checked parts
        // are skipped; malformed JSON throws to the caller.
        foreach (var stored in JsonSerializer.Deserialize<AnalyticsOfflineEvent?[]>(text) ?? [])
            if (stored is { Type: not null, ActionKey: not null, Properties: not null }) queue.Add(stored);
        return queue;
    }

    public string ToText() => JsonSerializer.Serialize(_events);

    public void Add(AnalyticsOfflineEvent added)
    {
        _events.Add(added);
        if (_events.Count > MostEvents) _events.RemoveRange(0, _events.Count - MostEvents);
    }

    public AnalyticsOfflineEvent[] GetFirst(int count) => [.. _events.Take(count)];

    /// <summary>
    /// Goes by equality and not by position, since Add may have dropped events from the front
    /// meanwhile. Properties are compared by reference, so pass the very events that GetFirst
    /// returned.
    /// </summary>
    public void Remove(AnalyticsOfflineEvent[] told) => _events.RemoveAll(told.Contains);
}
