/*
 * Shows one collection of timing counts as rows of numbers, as a bar chart and as an average. The
 * first SetupStat builds rows and bands from their templates; later calls reuse them and only
 * write new values. Rows add early and late hits together, while the chart has a band for each
 * side. A collection without an average hides the chart and the average text, but not the rows.
 */
namespace Zelk.UI;

/// <summary>How many notes were hit how exactly, early and late, and how far off on average.</summary>
public sealed class ExtendedStatTimedDisplay : ExtendedStatAbstractDisplay
{
    /// <summary>
    /// The chart's full height stands for at least this many notes, so that a few hits do not look
    /// like many: 3 notes reach 0.3 of it.
    /// </summary>
    private const int SmallestTop = 10;

    /// <summary>Nobody hears fewer milliseconds.</summary>
    private const float OnTime = 5f;
    private const string AllTimed = nameof(PlayStateStats.allTimed);

    /// <summary>The last one counts beats where there were none.</summary>
    private static readonly NoteTimingAccuracy[] AccuracyTextOrder =
    [
        NoteTimingAccuracy.PerfectPlus, NoteTimingAccuracy.Perfect, NoteTimingAccuracy.Great, NoteTimingAccuracy.Good,
        NoteTimingAccuracy.Okay, NoteTimingAccuracy.Failed, NoteTimingAccuracy.Valid,
    ];

    /// <summary>Become the first of their kind.</summary>
    public RectTransform? accuracyRect;
    /// <summary>
    /// Serves as the first row itself and is copied for the others, beside it under the same
    /// parent.
    /// </summary>
    public SceneObject? accuracyText;
    public TranslatedText? averageTimingText;

    /// <summary>
    /// Null until first needed. Building again would copy a template that is already in use, so
    /// both lists are kept.
    /// </summary>
    [NotStored] private List<(NoteTimingAccuracy Accuracy, RectTransform Band)>? accuracyRectInstances;
    [NotStored] private List<CountRow>? accuracyTextInstances;

    private sealed record CountRow(NoteTimingAccuracy Accuracy, SceneObject Row, TranslatedText? Count);

    public override void SetupStat(in PlayStateStats stats, string statName)
    {
        base.SetupStat(stats, statName);
        var stat = stats.GetStatCollectionForName(activeStatName);
        if (accuracyText.IsAlive()) accuracyTextInstances ??= MakeRows(accuracyText);
        if (accuracyRect.IsAlive()) accuracyRectInstances ??= MakeBands(accuracyRect);
        foreach (var row in accuracyTextInstances ?? []) ShowCount(row, stats, stat);
        ShowBands(stat);
        ShowAverage(stat.AverageTiming);
    }

    private static List<CountRow> MakeRows(SceneObject template)
    {
        // Found by a part of its name, so renaming the palette takes the colours from the rows;
        // without a match the palette is null.
        var palette = Array.Find(ColorSystem.Settings?.ColorPalettes ?? [], static p => p.IsAlive() && p.Name.Contains("Accuracy", StringComparison.Ordinal));
        var rows = new List<CountRow>();
        // Copies are taken before the first row gets its colour.
        for (var i = 0; i < AccuracyTextOrder.Length; i++)
            rows.Add(MakeRow(i == 0 ? template : SceneObject.Instantiate(template, template.Transform.Parent), AccuracyTextOrder[i], palette));
        return rows;
    }

    private static CountRow MakeRow(SceneObject row, NoteTimingAccuracy accuracy, ColorPalette? palette)
    {
        using var colorizers = ListPool<IPaletteColorizer>.GetBorrowBlock();
        row.GetAllInDescendants(colorizers.List, inactiveToo: true);
        foreach (var colorizer in colorizers.List) (colorizer.Palette, colorizer.ColorIndex) = (palette, accuracy.GetPaletteIndex());
        using var texts = ListPool<TranslatedText>.GetBorrowBlock();
        row.GetAllInDescendants(texts.List, inactiveToo: true);
        // The texts are told apart by their order in the row: the first is the label, the second
        // the count. Great, for example, gets the key AccuracyGreat.
        texts.List.GetElementOrDefault(0).SetTranslationKey(accuracy == NoteTimingAccuracy.Valid ? "StatOverbeats" : $"Accuracy{accuracy}");
        return new CountRow(accuracy, row, texts.List.GetElementOrDefault(1));
    }

    private static List<(NoteTimingAccuracy Accuracy, RectTransform Band)> MakeBands(RectTransform template)
    {
        var bands = HudTimingAccuracyBar.SetupRects(template, centerYScale: 1f, layoutVertical: false);
        foreach (var (accuracy, band) in bands)
        {
            // Both reach the middle, behind the innermost band.
            if (accuracy == NoteTimingAccuracy.Perfect) band.AnchorMin = band.AnchorMin with { X = 0.5f };
            else if (accuracy == NoteTimingAccuracy.EarlyPerfect) band.AnchorMax = band.AnchorMax with { X = 0.5f };
        }
        return bands;
    }

    private void ShowCount(CountRow row, in PlayStateStats stats, in PlayStateStats.StatsCollection stat)
    {
        var count = 0;
        if (row.Accuracy == NoteTimingAccuracy.Valid)
        {
            // Overbeats belong to no single accuracy, so their row appears only for the beats or
            // for all timed notes, and only if they were counted at all.
            var countsBeats = activeStatName.Equals("beat", StringComparison.OrdinalIgnoreCase) ||
                activeStatName.Equals(AllTimed, StringComparison.OrdinalIgnoreCase);
            row.Row.SetActiveIfNeeded(countsBeats && stats.OverbeatCount != null);
            count = stats.OverbeatCount ?? 0;
        }
        else
        {
            count = stat.GetStat(row.Accuracy);
            // Adds the early counterpart: 12 late and 5 early hits show as 17. An accuracy that is
            // its own counterpart is not counted twice, and misses are left as they are.
            if (row.Accuracy.SetSignBit(true) is var early && early != row.Accuracy && row.Accuracy != NoteTimingAccuracy.Failed) count += stat.GetStat(early);
        }
        if (row.Accuracy == NoteTimingAccuracy.PerfectPlus) SetRainbow(row.Row);
        if (!row.Count.IsAlive()) return;
        row.Count.SetIntParam(count);
        row.Count.TextToAppend = "";
    }

    private static void SetRainbow(SceneObject row)
    {
        // Read at every setup, so a changed setting is followed; the empty keyword also takes the
        // rainbow off again.
        var keyword = PlayerSettingsProfileStore.Instance is { PlusJudgementAsRainbow: true } ? AccuracyLogType.RainbowKeyword : "";
        using var effects = ListPool<HdrMeshEffect>.GetBorrowBlock();
        row.GetAllInDescendants(effects.List, inactiveToo: true);
        foreach (var effect in effects.List) effect.AdditionalKeywords = keyword;
    }

    private void ShowBands(in PlayStateStats.StatsCollection stat)
    {
        if (accuracyRectInstances == null) return;
        HudTimingAccuracyBar.SetupMaterials(accuracyRectInstances, PlayerSettingsProfileStore.Instance);
        // All bands share one scale, set by the largest count. With 40 and 20 as the counts, the
        // bands reach 1 and 0.5 of the height.
        var top = SmallestTop;
        foreach (var (accuracy, _) in accuracyRectInstances) top = Math.Max(top, stat.GetStat(accuracy));
        foreach (var (accuracy, band) in accuracyRectInstances)
        {
            // Only the heights change here; the horizontal anchors from MakeBands have to stay, as
            // KeepApart reckons with them.
            band.AnchorMin = band.AnchorMin with { Y = 0f };
            band.AnchorMax = band.AnchorMax with { Y = stat.GetStat(accuracy) / (float)top };
        }
        KeepApart(accuracyRectInstances);
    }

    /// <summary>Bars stand side by side: the ones that reach the middle end where the innermost one begins.</summary>
    private static void KeepApart(List<(NoteTimingAccuracy Accuracy, RectTransform Band)> bands)
    {
        const float Gap = 0.75f;
        // There has to be a band for PerfectPlus, since the widths are measured from it.
        var inner = bands.Find(static b => b.Accuracy == NoteTimingAccuracy.PerfectPlus).Band;
        // Half the inner band's width: a right anchor of 0.6 in a parent 200 wide gives 20. It is
        // worked out from the width at this moment, so a resized parent needs another SetupStat.
        var half = (inner.AnchorMax.X - 0.5f) * ((inner.Parent as RectTransform)?.Rect.width ?? 0f);
        foreach (var (accuracy, band) in bands)
        {
            // The late side is pushed in from its left edge and the early side from its right.
            // With a half of 20 the inset is 20.75, and the other edges keep only the gap.
            var (left, right) = (Gap, Gap);
            if (accuracy == NoteTimingAccuracy.Perfect) left += half;
            if (accuracy == NoteTimingAccuracy.EarlyPerfect) right += half;
            (band.OffsetMin, band.OffsetMax) = (band.OffsetMin with { X = left }, band.OffsetMax with { X = -right });
        }
    }

    private void ShowAverage(float? average)
    {
        // The parent is switched off and not the template, which takes all bands with it.
        accuracyRect.Alive()?.Parent?.SceneObject.SetActiveIfNeeded(average != null);
        if (!averageTimingText.IsAlive()) return;
        averageTimingText.SceneObject.SetActiveIfNeeded(average != null);
        if (average is not { } seconds) return;
        var milliseconds = seconds * 1000f;
        // Both limits are exclusive: 4.9 is on time, exactly 5 is late and exactly -5 early.
        averageTimingText.Translation = milliseconds switch
        {
            > -OnTime and < OnTime => "ResultsAvgTimingOnTime",
            < 0f => "ResultsAvgTimingEarly",
            _ => "ResultsAvgTimingLate",
        };
        // The chosen text already tells the side, so the sign is dropped: -12.3 becomes 12 with
        // the text for early.
        averageTimingText.SetIntParam(Math.Abs(milliseconds.RoundToInt()));
    }
}
