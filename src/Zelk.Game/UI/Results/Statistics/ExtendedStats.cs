/*
 * Fills stat displays, a graph, a score and a combo from one set of play statistics.
 * OnTrackOrDifficultyChanged picks that set, from the play that the item carries or from the
 * song's history, and passes it to Setup, which stores it and calls Display. Afterwards the
 * display named allTimed serves as a detail view: selecting another display shows that one's stat
 * there, and deselecting brings the total back.
 */
namespace Zelk.UI;

/// <summary>All about one play: each kind of note, how exactly they were hit, and how the song went.</summary>
public sealed class ExtendedStats : ZuSelectionListItemHandler_TrackDifficultyBase
{
    private const string AllTimed = nameof(PlayStateStats.allTimed);

    public PerformanceGraph? performanceGraph;
    public TranslatedText? score, maxCombo;

    private readonly List<ExtendedStatAbstractDisplay> statDisplays = [];
    [NotStored] private PlayStateStats playStateStats;

    /// <summary>Shows the kind of note that is selected.</summary>
    [NotStored] private ExtendedStatAbstractDisplay? allTimedDisplay;
    [NotStored] private bool displayed, hasBeenSetup;
    [NotStored] private int _historyIndex = -1;

    /// <summary>Which of the song's stored plays is shown; -1 for none.</summary>
    public int HistoryIndex
    {
        get => _historyIndex;
        set
        {
            if (Utils.UpdateValue(ref _historyIndex, value)) OnTrackOrDifficultyChanged();
        }
    }

    public void Setup(in PlayStateStats stats)
    {
        SetupDisplays();
        (playStateStats, displayed) = (stats, false);
        Display();
    }

    public void Display()
    {
        // Setup clears the flag, so a second call for the same statistics changes nothing.
        if (displayed) return;
        SetupDisplays();
        performanceGraph.Alive()?.SetupPerformanceGraph(null, playStateStats, animationDuration: 0f);
        displayed = true;
        foreach (var display in statDisplays) display.SetupStat(playStateStats, display.statName);
        score.SetIntParam(playStateStats.finalScore);
        maxCombo.SetIntParam(playStateStats.maxCombo);
    }

    public void DisplayStatTiming(ExtendedStatAbstractDisplay sender)
    {
        // An empty name has no stat to look up, so the detail view keeps what it shows.
        if (sender.activeStatName != "") allTimedDisplay.Alive()?.SetupStat(playStateStats, sender.activeStatName);
    }

    public void UndisplayStatTiming(ExtendedStatAbstractDisplay sender)
    {
        // When selection moves on, the next display may already have written its own stat here.
        // The names then differ, and the late deselect must not overwrite it.
        if (allTimedDisplay.Alive() is { } timing && timing.activeStatName.Equals(sender.activeStatName, StringComparison.OrdinalIgnoreCase))
            timing.SetupStat(playStateStats, AllTimed);
    }

    protected override void OnUpdate() => SetupDisplays();

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        // A play that is over has told its own results.
        if (ParentDisplayItem.item is IPlayStateItem { PlayState: { } play })
        {
            Setup(play.playStateStats);
            return;
        }
        var chart = track?.TrackDataMetadata?.GetMetadataForDifficulty(difficultyType);
        var history = chart == null ? null : track!.GetTrackStats()?.GetHistoryForTrackData(chart);
        // As uint, -1 becomes 4294967295, so one comparison rejects negative and too large indices
        // alike. With 3 plays 0 to 2 pass; without a history the count is 0 and Parse gets null.
        Setup(PlayStateStats.Parse((uint)_historyIndex < (uint)(history?.Count ?? 0) ? history![_historyIndex] : null));
    }

    private void SetupDisplays()
    {
        // A second run would add the listeners again, and one selection would then be answered
        // twice.
        if (!Utils.UpdateValue(ref hasBeenSetup, true)) return;
        // The search runs once, so displays that are inactive now must be found as well.
        SceneObject.GetAllInDescendants(statDisplays, inactiveToo: true);
        foreach (var display in statDisplays)
        {
            if (display.statName.Equals(AllTimed, StringComparison.OrdinalIgnoreCase)) allTimedDisplay = display;
            else if (display.Get<EventTrigger>() is { } events)
            {
                Listen(events, EventTriggerType.Select, _ => DisplayStatTiming(display));
                Listen(events, EventTriggerType.Deselect, _ => UndisplayStatTiming(display));
            }
        }
    }

    private static void Listen(EventTrigger events, EventTriggerType type, Action<BaseEventData> react)
    {
        var entry = new EventTrigger.Entry { eventID = type };
        entry.callback!.Add(react);
        events.triggers.Add(entry);
    }
}
