using System.Net;
using System.Text.Json.Nodes;

namespace MarluneKit.Analytics;

/// <summary>
/// Sends events in batches. Those that were not taken stay where they are, and are tried again later and later. Only an event
/// that its receiver will never take is given up: the others wait behind it.
/// </summary>
internal sealed class EventSender(PublisherSettings settings)
{
    private const int MostAtOnce = 100;
    private const double LongestPause = 3600.0;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly ContextPlugin _plugin = new();
    private AnalyticsOfflineEvent[] _batch = [];
    private Task? _sending;
    private double _nextAt, _retryAt;
    private int _failures;

    /// <summary>So many of the first events were refused together, and go one by one to find out which it was.</summary>
    private int _suspects;

    /// <summary>Every frame.</summary>
    /// <returns>Whether fewer events wait now.</returns>
    public bool Update(AnalyticsOfflineEventQueue queue)
    {
        if (_sending != null) return FinishSending(queue);
        // Like files, events wait until nobody plays.
        if (queue.Count == 0 || !PlayerServiceManager.CanWriteToDisk || (queue.Count < settings.flushAt && _suspects == 0 && Clock.UnscaledNow < _nextAt))
            return false;
        if (Clock.UnscaledNow < _retryAt) return false;
        if (!Web.IsReachable())
        {
            _retryAt = Clock.UnscaledNow + settings.flushInterval;
            return false;
        }
        _batch = queue.GetFirst(_suspects > 0 ? 1 : MostAtOnce);
        _sending = Web.Post(settings.eventsAddress, ToText(_batch), settings.writeKey, Patience);
        return false;
    }

    private bool FinishSending(AnalyticsOfflineEventQueue queue)
    {
        if (!_sending!.IsCompleted) return false;
        var (hasArrived, failure) = (_sending.IsCompletedSuccessfully, _sending.Exception?.InnerException);
        (_sending, _nextAt) = (null, Clock.UnscaledNow + settings.flushInterval);
        if (!hasArrived && !IsRefused(failure))
        {
            _retryAt = Clock.UnscaledNow + Math.Min(settings.flushInterval * Math.Pow(2.0, _failures++), LongestPause);
            Log.Warning($"{_batch.Length} events were not taken: {failure?.Message}");
            return false;
        }
        _failures = 0;
        if (!hasArrived && _batch.Length > 1)
        {
            _suspects = _batch.Length;
            return false;
        }
        if (!hasArrived) Log.Warning($"An event \"{_batch[0].ActionKey}\" was refused and is given up: {failure?.Message}");
        _suspects = Math.Max(_suspects - 1, 0);
        queue.Remove(_batch);
        return true;
    }

    /// <summary>The fault lies in what was sent, and the same will be refused again. A wrong key or address can be mended.</summary>
    private static bool IsRefused(Exception? failure) => failure is HttpRequestException
    {
        StatusCode: HttpStatusCode.BadRequest or HttpStatusCode.RequestEntityTooLarge or HttpStatusCode.UnprocessableEntity,
    };

    private string ToText(AnalyticsOfflineEvent[] events)
    {
        var batch = new JsonArray();
        foreach (var one in events)
        {
            var message = new JsonObject
            {
                ["messageId"] = one.Id, ["type"] = one.Type,
                ["event"] = one.ActionKey, ["properties"] = one.Properties.DeepClone()
            };
            _plugin.AddContext(message);
            batch.Add(message);
        }
        return new JsonObject { ["batch"] = batch }.ToJsonString();
    }
}
