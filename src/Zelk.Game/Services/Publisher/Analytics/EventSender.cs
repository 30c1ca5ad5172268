using System.Text.Json.Nodes;

namespace MarluneKit.Analytics;

/// <summary>Sends events in batches. Those that were not taken stay where they are, and are tried again later.</summary>
internal sealed class EventSender(PublisherSettings settings)
{
    private const int MostAtOnce = 100;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly ContextPlugin _plugin = new();
    private AnalyticsOfflineEvent[] _batch = [];
    private Task? _sending;
    private double _nextAt, _retryAt;

    /// <summary>Every frame.</summary>
    /// <returns>Whether events have arrived.</returns>
    public bool Update(AnalyticsOfflineEventQueue queue)
    {
        if (_sending != null) return FinishSending(queue);
        // Like files, events wait until nobody plays.
        if (queue.Count == 0 || !PlayerServiceManager.CanWriteToDisk || (queue.Count < settings.flushAt && Clock.UnscaledNow < _nextAt)) return false;
        if (Clock.UnscaledNow < _retryAt) return false;
        if (!Web.IsReachable())
        {
            _retryAt = Clock.UnscaledNow + settings.flushInterval;
            return false;
        }
        _batch = queue.GetFirst(MostAtOnce);
        _sending = Web.Post(settings.eventsAddress, ToText(_batch), settings.writeKey, Patience);
        return false;
    }

    private bool FinishSending(AnalyticsOfflineEventQueue queue)
    {
        if (!_sending!.IsCompleted) return false;
        var (hasArrived, failure) = (_sending.IsCompletedSuccessfully, _sending.Exception);
        (_sending, _nextAt) = (null, Clock.UnscaledNow + settings.flushInterval);
        if (hasArrived) queue.Remove(_batch);
        else
        {
            _retryAt = _nextAt;
            Log.Warning($"{_batch.Length} events were not taken: {failure?.InnerException?.Message}");
        }
        return hasArrived;
    }

    private string ToText(AnalyticsOfflineEvent[] events)
    {
        var batch = new JsonArray();
        foreach (var one in events)
        {
            var message = new JsonObject { ["messageId"] = one.Id, ["type"] = one.Type, ["event"] = one.ActionKey, ["properties"] = one.Properties.DeepClone() };
            _plugin.AddContext(message);
            batch.Add(message);
        }
        return new JsonObject { ["batch"] = batch }.ToJsonString();
    }
}
