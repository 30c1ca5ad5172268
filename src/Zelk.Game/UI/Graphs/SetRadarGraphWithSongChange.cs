/*
 * Turns the note rates of a chart into six shares from 0 to 1, hands them to the RadarGraph of its
 * scene object and puts a text label at each corner. UpdateFromHandle passes songs on to
 * UpdateFromMetadata and hides the rest. One index ties a value, its axis and its label together,
 * so their order must match. The graph moves its corners in its own update, and the labels follow
 * in the late update.
 */
namespace Zelk.UI;

/// <summary>Shows what a chart asks for, beside what the hardest chart of its list does.</summary>
public sealed class SetRadarGraphWithSongChange : Behaviour
{
    private const int Axes = 6;
    private const float Smallest = 0.001f;

    /// <summary>More than that is not more to look at.</summary>
    private static readonly TrackData.NoteStats maxStatRates = new()
    {
        matchPerMin = 12.5f, tapPerMin = 25f / 6f, beatsPerMin = 10f / 3f, beatHoldsPerMin = 5f / 3f, spinPerMin = 10f / 3f, holdPerMin = 10f / 3f,
    };

    /// <summary>One for each value.</summary>
    public SdfText[] textLabels = [];

    /// <summary>Between a corner and its label.</summary>
    public float distance;

    /// <summary>
    /// The graph keeps this very array, but picks its axes only in SetValues, so that call must
    /// follow each change.
    /// </summary>
    private readonly float[] difficultyValues = new float[Axes];
    [NotStored] private RadarGraph? _radarGraph;
    /// <summary>
    /// Keeps OnStart from wiping values that were set before it ran.
    /// </summary>
    [NotStored] private bool _isShown;

    private RadarGraph? Graph => _radarGraph ??= SceneObject.Get<RadarGraph>();

    public void UpdateFromMetadata(TrackDataMetadata? metadata, TrackList? trackList)
    {
        _isShown = true;
        UpdateValues(metadata, trackList);
        UpdateLabels();
    }

    public void UpdateFromHandle(PlayableTrackDataHandle? handle, TrackList? trackList)
    {
        var segment = handle?.Setup.TrackDataSegmentForSingleTrackDataSetup ?? default;
        if (trackList.IsAlive() && segment.metadata != null && segment.GetTrackInfoMetadata()?.trackType == TrackType.Song &&
            segment.GetTrackDataMetadata() is { } metadata) UpdateFromMetadata(metadata, trackList);
        else Hide();
    }

    public void Hide()
    {
        _isShown = false;
        // With six zeros the graph keeps no axis at all, so UpdateLabels leaves the labels off
        // afterwards.
        Array.Clear(difficultyValues);
        Graph?.SetValues(difficultyValues);
        foreach (var label in textLabels) if (label.IsAlive()) label.Enabled = false;
    }

    protected override void OnStart()
    {
        if (!_isShown) Hide();
    }

    /// <summary>The corners glide to their places, and the labels with them.</summary>
    protected override void OnLateUpdate() => UpdateLabels();

    private void UpdateValues(TrackDataMetadata? metadata, TrackList? trackList)
    {
        if (metadata == null || !trackList.IsAlive()) return;
        var (own, top) = (metadata.NoteStats, FindTop(trackList, metadata.DifficultyType));
        difficultyValues[0] = Share(own.matchPerMin, top.matchPerMin, maxStatRates.matchPerMin);
        difficultyValues[1] = Share(own.tapPerMin, top.tapPerMin, maxStatRates.tapPerMin);
        difficultyValues[2] = Share(own.beatsPerMin, top.beatsPerMin, maxStatRates.beatsPerMin);
        difficultyValues[3] = Share(own.spinPerMin, top.spinPerMin, maxStatRates.spinPerMin);
        difficultyValues[4] = Share(own.holdPerMin, top.holdPerMin, maxStatRates.holdPerMin);
        difficultyValues[5] = Share(own.beatHoldsPerMin, top.beatHoldsPerMin, maxStatRates.beatHoldsPerMin);
        Graph?.SetValues(difficultyValues);

        // A rate of 5 with a top of 20 and a cap of 12.5 gives 5 / 12.5 = 0.4. A top of 0 gives 0
        // instead of a division by zero.
        static float Share(float rate, float top, float cap) => MathF.Min(top, cap) is var most and > 0f ? (rate / most).Clamp01() : 0f;
    }

    /// <summary>Of all songs that are known by now.</summary>
    private static TrackData.NoteStats FindTop(TrackList trackList, TrackData.DifficultyType difficulty)
    {
        // Starts from the top stored in the list and stores the merged one again; songs without
        // metadata for this difficulty are skipped.
        var top = trackList.GetTopNoteStatsForDifficulty(difficulty);
        foreach (var song in trackList.Handles)
            if (song.TrackDataMetadata?.GetMetadataForDifficulty(difficulty) is { } chart)
                top = TrackData.NoteStats.TakeHighest(top, chart.NoteStats);
        trackList.SetTopNoteStatsForDifficulty(difficulty, top);
        return top;
    }

    private void UpdateLabels()
    {
        if (Graph is not { } graph) return;
        // The corner array is empty until the graph has built its mesh, so nothing is placed
        // before.
        for (var i = 0; i < Math.Min(Math.Min(graph.cornerPoints.Length, Axes), textLabels.Length); i++)
        {
            var label = textLabels[i];
            if (!label.IsAlive()) continue;
            label.Enabled = graph.IsAxis(i);
            // The final corner decides the alignment and the present one the position, so the text
            // does not flip while it glides.
            if (label.Enabled) Place(label, graph.cornerPointsFinal[i], graph.cornerPoints[i]);
        }
    }

    /// <summary>The text begins at its corner and runs away from the middle.</summary>
    private void Place(SdfText label, Vector3 goal, Vector3 now)
    {
        // A goal straight up gives (0, 1): Capline, with the pivot at (0.5, 0), so the label's box
        // lies above its corner.
        var (x, y) = (Side(goal.X), Side(goal.Y));
        label.Alignment = (x, y) switch
        {
            (0, 0) => TextAlignment.Center,
            (0, > 0) => TextAlignment.Capline,
            (0, _) => TextAlignment.Baseline,
            ( > 0, 0) => TextAlignment.Left,
            ( > 0, > 0) => TextAlignment.CaplineLeft,
            ( > 0, _) => TextAlignment.BaselineLeft,
            (_, 0) => TextAlignment.Right,
            (_, > 0) => TextAlignment.CaplineRight,
            _ => TextAlignment.BaselineRight,
        };
        label.RectTransform.Pivot = new Vector2((1 - x) / 2f, (1 - y) / 2f);
        var length = now.Length();
        // Pushes the label outwards by the distance: (0, 1, 0) with 0.2 becomes (0, 1.2, 0). In
        // the middle there is no direction to divide out.
        label.Transform.LocalPosition = length <= 1e-5f ? now : now + now / length * distance;

        // Sine and cosine rarely give an exact 0, so tiny offsets count as centred.
        static int Side(float place) => MathF.Abs(place) <= Smallest ? 0 : MathF.Sign(place);
    }
}
