/*
 * Loads the earlier plays of the current chart and lets the player choose one by moving or
 * clicking. A change of track or difficulty leads to Setup, which parses the history, builds and
 * places the points and chooses the best play. The choice itself lives in
 * driveExtendedStats.HistoryIndex: input here writes it, and UpdateVisuals reads it again in each
 * update. Index 0 lies at the right, and higher ones follow to the left.
 */
namespace Zelk.UI;

/// <summary>
/// Shows how the player's earlier plays of a chart went, the latest on the right. One of them is chosen, and the
/// statistics beside the graph speak of it.
/// </summary>
public sealed partial class PreviousPerformancesGraph : ZuSelectionListItemHandler_TrackDifficultyBase, INavigableMoveHandler, IPointerClickHandler
{
    /// <summary>Fewer plays leave room on the left.</summary>
    private const int FewestPoints = 10;

    public ExtendedStats? driveExtendedStats;
    public RectTransform? lineTemplate, dataPointTemplate;

    /// <summary>
    /// The raw texts, kept to notice a changed history. Texts that Read rejects stay in here but
    /// not in _displayingStats, so an index into one list does not fit the other.
    /// </summary>
    private readonly List<string> _displayingHistoryStrings = [];
    private readonly List<PlayStateStats> _displayingStats = [];
    private readonly List<LineInstance> _lineInstances = [];
    private readonly List<DataPointInstance> _dataPointInstances = [];
    /// <summary>
    /// Without it a first call with no history and no chart would equal the initial state and
    /// return before anything is placed.
    /// </summary>
    [NotStored] private bool _hasBeenSetUp;
    [NotStored] private TrackDataMetadata? _trackDataMetadata;
    [NotStored] private ZuNavigable? _navigable;

    private ZuNavigable? Navigable => _navigable ??= SceneObject.Get<ZuNavigable>();

    public void Setup(TrackDataMetadata? metadata, IReadOnlyList<string>? history)
    {
        history ??= [];
        // Parsing is skipped for an unchanged history, but another chart still places the points
        // anew, because its highest score sets their heights.
        if (!_hasBeenSetUp || !_displayingHistoryStrings.EqualsList(history)) Read(history);
        else if (_trackDataMetadata == metadata) return;
        (_hasBeenSetUp, _trackDataMetadata) = (true, metadata);
        CreateInstances(Math.Max(_displayingStats.Count, FewestPoints));
        Place();
        var best = 0;
        // Only a higher score replaces the best, so of equal ones the lower index stays chosen. An
        // empty history gives 0.
        for (var i = 1; i < _displayingStats.Count; i++)
            if (_displayingStats[i].finalScore > _displayingStats[best].finalScore) best = i;
        if (driveExtendedStats.IsAlive()) driveExtendedStats.HistoryIndex = best;
        UpdateVisuals(0f);
    }

    /// <summary>A step to the side goes to the next play. Past the last one it leads on.</summary>
    public void OnNavigableMove(ZuNavigable navigable, AxisEventData eventData)
    {
        if (!driveExtendedStats.IsAlive() || _displayingStats.Count == 0) return;
        // Subtracted because indices grow to the left: a step to the right from 4 gives 3.
        var index = (driveExtendedStats.HistoryIndex - eventData.MoveVector.X.RoundToInt()).Clamp(0, _displayingStats.Count - 1);
        // Reached at either end and by purely vertical moves. The event is not used up, so the
        // move remains open to others.
        if (index == driveExtendedStats.HistoryIndex) return;
        driveExtendedStats.HistoryIndex = index;
        eventData.Use();
    }

    public void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left && driveExtendedStats.IsAlive() &&
            FindPoint(eventData) is { } point) driveExtendedStats.HistoryIndex = point.historyIndex;
    }

    protected override void OnTrackOrDifficultyChanged(MetadataHandle? track, TrackData.DifficultyType difficultyType)
    {
        var chart = track?.TrackDataMetadata?.GetMetadataForDifficulty(difficultyType);
        var stats = track.GetTrackStats();
        // Without a chart or statistics the graph is emptied, so that the plays of the track
        // before do not stay on show.
        if (chart != null && stats != null) Setup(chart, stats.GetHistoryForTrackData(chart));
        else Setup(null, null);
    }

    /// <summary>
    /// The share left depends on the time passed, not on the number of frames: 0.7 after a sixtieth
    /// of a second, 0.49 after a thirtieth, the same as two shorter steps.
    /// </summary>
    protected override void OnUpdate() => UpdateVisuals(MathF.Pow(0.7f, 60f * Clock.UnscaledDelta));

    /// <summary>
    /// The object that was pressed comes before the one now under the pointer. The hit may be a
    /// child such as the dot, hence the search through its ancestors.
    /// </summary>
    private static DataPointInstance? FindPoint(PointerEventData eventData) =>
        (eventData.PressHit.SceneObject ?? eventData.CurrentHit.SceneObject).Alive()?.FindInAncestors<DataPointInstance>();

    private void Read(IReadOnlyList<string> history)
    {
        _displayingHistoryStrings.Clear();
        _displayingStats.Clear();
        foreach (var text in history)
        {
            _displayingHistoryStrings.Add(text);
            // Only plays that can be parsed and have a compatibility of at least 1 are shown; the
            // indices of points count these alone.
            if (PlayStateStats.Parse(text) is { compatibility: >= 1 } stats) _displayingStats.Add(stats);
        }
    }
}
