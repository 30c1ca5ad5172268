/*
 * Creates the points and lines of the history graph, places them and animates which point looks
 * chosen. Instance i shows play i, and line i runs from point i to point i + 1. Setup calls
 * CreateInstances before Place, which only walks what exists, and then UpdateVisuals with 0 to
 * jump to the final look; OnUpdate repeats that call with a larger share for a gradual change.
 * Instances are kept and reused, and points beyond the history are hidden.
 */
namespace Zelk.UI;

/// <summary>A point for each play, and the line through them.</summary>
public sealed partial class PreviousPerformancesGraph
{
    /// <summary>From one point to the next.</summary>
    public sealed class LineInstance : Component
    {
        [NotStored] public RectTransform? rectTransform;
        [NotStored] public RotateAndLengthenToTransform? rotateAndLengthen;

        public static LineInstance SetupTemplate(RectTransform rect)
        {
            // The template itself serves as the first line, so its copies may already carry the
            // component. GetOrAdd keeps it at one, and the fields are then set to the copy's own
            // parts.
            var line = rect.SceneObject.GetOrAdd<LineInstance>();
            (line.rectTransform, line.rotateAndLengthen) = (rect, rect.SceneObject.FindInDescendants<RotateAndLengthenToTransform>(inactiveToo: true));
            return line;
        }
    }

    /// <summary>One play. Its children "Dot" and "SelectionOutline" say whether it is chosen.</summary>
    public sealed class DataPointInstance : Component
    {
        [NotStored] public RectTransform? rectTransform;
        [NotStored] public TranslatedText? text;
        [NotStored] public SlantedRectangle? dot, selectionOutline;
        [NotStored] public int historyIndex;

        public static DataPointInstance SetupTemplate(RectTransform rect)
        {
            var point = rect.SceneObject.GetOrAdd<DataPointInstance>();
            (point.rectTransform, point.text) = (rect, rect.SceneObject.FindInDescendants<TranslatedText>(inactiveToo: true));
            point.dot = rect.FindDirectChild("Dot")?.SceneObject.Get<SlantedRectangle>();
            point.selectionOutline = rect.FindDirectChild("SelectionOutline")?.SceneObject.Get<SlantedRectangle>();
            return point;
        }
    }

    /// <param name="changeAmount">The share of the way that is left.</param>
    public void UpdateVisuals(float changeAmount)
    {
        if (Navigable is not { } navigable) return;
        navigable.navigable = _displayingStats.Count > 0;
        // Without the statistics the choice is -1, which matches no point.
        var (isSelected, chosen) = (navigable.IsSelected, driveExtendedStats.Alive()?.HistoryIndex ?? -1);
        var rest = changeAmount.Clamp01();
        for (var i = 0; i < _dataPointInstances.Count; i++)
        {
            var (point, isChosen) = (_dataPointInstances[i], i == chosen);
            // The mark moves with the selection: while the graph is not selected the chosen dot
            // grows to -5, and once it is selected the dot goes back to -10 and the outline
            // appears instead.
            if (point.dot.IsAlive()) point.dot.OuterOffset = MathUtils.LerpUntilClose(point.dot.OuterOffset, isChosen && !isSelected ? -5f : -10f, rest);
            if (point.selectionOutline.Alive() is not { } outline) continue;
            var (alpha, offset) = isChosen && isSelected ? (1f, 0f) : (0f, 5f);
            // Skips the write to the colour once the alpha has arrived at its target.
            if (outline.Color.a != alpha) outline.Color = outline.Color.WithAlpha(MathUtils.LerpUntilClose(outline.Color.a, alpha, rest));
            outline.OuterOffset = MathUtils.LerpUntilClose(outline.OuterOffset, offset, rest);
        }
    }

    private void CreateInstances(int points)
    {
        if (!dataPointTemplate.IsAlive() || !lineTemplate.IsAlive()) return;
        while (_dataPointInstances.Count < points)
        {
            // Off until it is taken as the first line further down; Place then switches it on.
            if (_dataPointInstances.Count == 0) lineTemplate.SceneObject.SetActive(false);
            // The template becomes point 0, so no spare object is left in the scene.
            var place = _dataPointInstances.Count == 0 ? dataPointTemplate : SceneObject.Instantiate(dataPointTemplate, dataPointTemplate.Parent);
            var point = DataPointInstance.SetupTemplate(place);
            point.historyIndex = _dataPointInstances.Count;
            _dataPointInstances.Add(point);
        }
        // One line fewer than points: 10 points need 9. The points must be there first, because
        // each line looks up its target among them.
        while (_lineInstances.Count < points - 1)
        {
            var line = LineInstance.SetupTemplate(
                _lineInstances.Count == 0 ? lineTemplate : SceneObject.Instantiate(lineTemplate, lineTemplate.Parent));
            // The line is added only afterwards, so the count is still its own index and + 1 names
            // the point at its far end.
            if (line.rotateAndLengthen.IsAlive()) line.rotateAndLengthen.targetTransform = _dataPointInstances[_lineInstances.Count + 1].rectTransform;
            _lineInstances.Add(line);
        }
    }

    private void Place()
    {
        // At least FewestPoints, which also keeps the divisor points - 1 below from becoming 0.
        var points = Math.Max(_displayingStats.Count, FewestPoints);
        // A missing chart or a highest score of 0 counts as 1, so that the divisions hold.
        var most = Math.Max(_trackDataMetadata?.MaxScore ?? 0, 1);
        for (var i = 0; i < _dataPointInstances.Count; i++)
        {
            var score = _displayingStats.GetElementOrDefault(i).finalScore;
            var point = _dataPointInstances[i];
            // 100L makes the product a long, since an int would overflow for scores above about 21
            // million. The division cuts off: 999 of 1000 shows 99, and 100 needs the full score.
            if (i < _displayingStats.Count) point.text.SetIntParam((int)(score * 100L / most).Clamp(0, 100));
            // Play 0 sits at the right edge. With 10 points, play 9 reaches the left edge at 0.
            var place = new Vector2(1f - i / (points - 1f), (score / (float)most).Clamp01());
            SetAnchor(point.rectTransform, place);
            point.SceneObject.SetActiveIfNeeded(i < _displayingStats.Count);
            if (i >= _lineInstances.Count) continue;
            SetAnchor(_lineInstances[i].rectTransform, place);
            _lineInstances[i].SceneObject.SetActiveIfNeeded(i < points - 1);
        }
    }

    private static void SetAnchor(RectTransform? rect, Vector2 place)
    {
        // Both anchors on one spot make the place a share of the parent, so it follows when the
        // parent changes size.
        if (rect.IsAlive()) rect.AnchorMin = rect.AnchorMax = place;
    }
}
