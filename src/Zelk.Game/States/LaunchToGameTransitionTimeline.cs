/*
 * Shows the flight into a play by steering one TimelinePlayer through static calls on a single
 * instance. LaunchToGameTransitionGameState calls Activate on entry and Deactivate on leaving,
 * lets Finish skip ahead, and polls IsComplete to learn when to move on. Without a living instance
 * or a director nothing is shown and IsComplete is true, so that state goes on at once.
 */
namespace Zelk.States;

/// <summary>What is seen on the way into a play.</summary>
public sealed class LaunchToGameTransitionTimeline : Component, IStartupInitialiseHandler
{
    public sealed class TimelineToUse
    {
        public Timeline? timeline;

        /// <summary>In seconds. What comes after it is seen while the track loads.</summary>
        public float waitUntilTimelineTime = 2.5f;
    }

    private static LaunchToGameTransitionTimeline? _instance;

    public TimelinePlayer? director;
    public TimelineToUse regularTimeline = new();

    /// <summary>For who plays the very first lesson.</summary>
    public TimelineToUse firstRunTimeline = new();
    /// <summary>
    /// Set from Activate to Deactivate; null means that no flight runs, which IsComplete takes as
    /// done.
    /// </summary>
    [NotStored] private TimelineToUse? _activeTimeline;

    static LaunchToGameTransitionTimeline() => StaticState.OnReset(static () => _instance = null);

    public void OnStartupInitialise() => _instance = this;

    public static void Activate(bool isFirstRun)
    {
        if (_instance.Alive() is not { director: { } director } own) return;
        own._activeTimeline = isFirstRun ? own.firstRunTimeline : own.regularTimeline;
        director.Asset = own._activeTimeline.timeline;
        director.Time = 0.0;
        own.SceneObject.SetActive(true);
        director.Evaluate();
    }

    public static void Deactivate()
    {
        if (_instance.Alive() is not { } own) return;
        if (own._activeTimeline != null && own.director.Alive() is { } director)
        {
            director.Time = 0.0;
            director.Evaluate();
        }
        own._activeTimeline = null;
        own.SceneObject.SetActive(false);
    }

    /// <summary>For who does not want to watch.</summary>
    public static void Finish()
    {
        // IsComplete is already true for a destroyed instance, so the plain _instance pattern
        // after it meets a living one.
        if (IsComplete() || _instance is not { _activeTimeline: { } active, director: { } director }) return;
        director.Time = active.waitUntilTimelineTime;
        director.Evaluate();
    }

    /// <summary>
    /// With a wait of 2.5, a time of 2.4 is not complete and 2.5 is, so a jump by Finish counts
    /// within the same update.
    /// </summary>
    public static bool IsComplete() =>
        _instance.Alive() is not { SceneObject.ActiveInHierarchy: true, _activeTimeline: { } active, director: { } director } ||
        director.Time >= active.waitUntilTimelineTime;
}
