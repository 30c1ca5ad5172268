namespace ZuMenuPlay;

/// <summary>
/// Arranges a menu by a timeline that fits the kind of build and the device, and again when these change.
/// </summary>
public sealed class ConditionalTimelineLayout : Behaviour
{
    public TimelinePlayer? director;
    public Timeline? defaultTimeline;

    /// <summary>The first one whose condition is met counts.</summary>
    public TimelineForCondition[] timelines = [];

    private readonly ScopedValue<bool> _isApplying = new();

    /// <summary>Also called when the targets of the tracks have changed.</summary>
    public void ApplyCorrectTimeline()
    {
        if (_isApplying) return;
        using var guard = _isApplying.SetValue(true);
        var (timeline, time) = Choose();
        if (!director.IsAlive() || !timeline.IsAlive()) return;
        director.Asset = timeline;
        director.Time = time;
        director.Evaluate();
    }

    protected override void OnEnable()
    {
        ApplyCorrectTimeline();
        BuildCondition.OnBuildFlagsChanged += ApplyCorrectTimeline;
    }

    protected override void OnDisable() => BuildCondition.OnBuildFlagsChanged -= ApplyCorrectTimeline;

    private (Timeline?, float) Choose()
    {
        foreach (var entry in timelines)
            if (entry.condition.MeetsCondition) return (entry.timelineAsset, entry.atTime);
        return (defaultTimeline, 0f);
    }

    public struct TimelineForCondition
    {
        public BuildCondition condition;

        /// <summary>In seconds.</summary>
        public float atTime;
        public Timeline? timelineAsset;
    }
}
