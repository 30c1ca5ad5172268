/*
 * Finds or adds the entry for an event type on a trigger, so that callbacks for the same type
 * gather on one entry.
 */
namespace Brenko.Utility;

public static class EventSystemUtils
{
    /// <summary>The trigger's entry for a kind of event, added when there is none.</summary>
    public static EventTrigger.Entry? GetOrCreateTriggerEntry(this EventTrigger? eventTrigger, EventTriggerType triggerType)
    {
        if (!eventTrigger.IsAlive())
            return null;

        foreach (var known in eventTrigger.triggers)
        {
            if (known.eventID == triggerType)
                return known;
        }

        var entry = new EventTrigger.Entry { eventID = triggerType };
        eventTrigger.triggers.Add(entry);
        return entry;
    }

    /// <summary>
    /// Repeated calls add further callbacks rather than replace earlier ones; without a live
    /// trigger the callback is dropped.
    /// </summary>
    public static void AddEventTrigger(this EventTrigger? eventTrigger, EventTriggerType triggerType, Action<BaseEventData> callback) =>
        eventTrigger.GetOrCreateTriggerEntry(triggerType)?.callback?.Add(callback);
}
