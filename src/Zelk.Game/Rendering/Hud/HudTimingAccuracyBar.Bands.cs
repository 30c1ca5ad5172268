/*
 * Builds the bar's coloured bands from the windows in accuracyRanges and sets how the best one
 * shines. SetupRects makes an early and a late band for each pair of neighbouring windows and
 * turns the template into the one in the middle. CreateBands calls it for this bar, keeps the list
 * in _coloredBackings and cuts small gaps; Layout runs SetupMaterials on that list again.
 * Positions come from GetTickRange, which the marks use too, so both share one scale.
 */
namespace Zelk.Rendering;

/// <summary>The coloured bands, which the results of a play show too.</summary>
public sealed partial class HudTimingAccuracyBar
{
    /// <summary>What the bar spans.</summary>
    public static TrackTickRange GetTickRange()
    {
        var distance = new TrackTick(GameplayVariables.Instance.DisplayBarTickRange);
        return new TrackTickRange(-distance, distance);
    }

    /// <summary>Lays a band over each window of time, from the widest inwards, each over the ones before.</summary>
    /// <param name="coloredBackingRect">Becomes the innermost band.</param>
    /// <param name="centerYScale">Its height, as a part of the outermost one's.</param>
    public static List<(NoteTimingAccuracy Accuracy, RectTransform Band)> SetupRects(
        RectTransform coloredBackingRect, float centerYScale, bool layoutVertical)
    {
        var bands = new List<(NoteTimingAccuracy, RectTransform)>();
        var windows = GameplayVariables.Instance.accuracyRanges;
        // Four windows give three early bands, three late ones and the middle one. Window i must
        // belong to the level i steps above Okay, as the level is counted from the index.
        for (var i = 0; i < windows.Length - 1; i++)
        {
            var accuracy = i + NoteTimingAccuracy.Okay;
            // Falls evenly from 1 towards centerYScale: with five windows and 0.5 the bands get 1,
            // 0.875, 0.75 and 0.625, and the middle one 0.5.
            var height = 1f + (centerYScale - 1f) * i / (windows.Length - 1);
            Add(accuracy.SetSignBit(true), Copy(), -windows[i], -windows[i + 1], height);
            Add(accuracy, Copy(), windows[i + 1], windows[i], height);
        }
        var innermost = windows.GetLastElementOrDefault();
        // The template comes last, as the copies above are made from it while its colour and
        // anchors are still untouched.
        Add(NoteTimingAccuracy.PerfectPlus, coloredBackingRect, -innermost, innermost, centerYScale);
        return bands;

        RectTransform Copy() =>
            SceneObject.Instantiate(coloredBackingRect.SceneObject, coloredBackingRect.Parent).RectTransform!;

        void Add(NoteTimingAccuracy accuracy, RectTransform band, int from, int to, float height)
        {
            bands.Add((accuracy, band));
            band.SetPaletteIndexOnAllChildren(accuracy.GetPaletteIndex());
            var whole = GetTickRange();
            // What the height leaves free is split between both sides: 0.5 gives 0.25, so anchors
            // from 0.25 to 0.75. NaN counts as 0 and makes a flat band.
            var margin = 0.5f - (float.IsNaN(height) ? 0f : height).Clamp01() * 0.5f;
            var min = new Vector2(new TrackTick(from).LinearMap(whole), margin);
            var max = new Vector2(new TrackTick(to).LinearMap(whole), 1f - margin);
            (band.AnchorMin, band.AnchorMax) = layoutVertical ? (new(min.Y, min.X), new(max.Y, max.X)) : (min, max);
            band.SiblingIndex = band.Parent?.ChildCount ?? 0;
        }
    }

    /// <summary>Lets the best band shine as the player has chosen.</summary>
    public static void SetupMaterials(
        List<(NoteTimingAccuracy Accuracy, RectTransform Band)> rects, PlayerSettingsProfileStore? settings)
    {
        var isRainbow = settings is { PlusJudgementAsRainbow: true };
        using var colorizers = ListPool<IPaletteColorizer>.GetBorrowBlock();
        foreach (var (accuracy, band) in rects)
        {
            if (accuracy.GetAbsoluteRange() != NoteTimingAccuracy.PerfectPlus) continue;
            colorizers.List.Clear();
            band.SceneObject.GetAllInDescendants(colorizers.List, inactiveToo: true);
            foreach (var colorizer in colorizers.List)
            {
                // An HdrMeshEffect takes the keyword as text; anything else is reached through the
                // renderer beside it, and passed over if it has none.
                if (colorizer is HdrMeshEffect effect) effect.AdditionalKeywords = isRainbow ? AccuracyLogType.RainbowKeyword : "";
                else if ((colorizer as Component)?.Get<Renderer>() is { } renderer)
                    renderer.Material.SetKeyword(AccuracyLogType.RainbowKeyword, isRainbow);
            }
        }
    }

    /// <summary>
    /// Runs once for a bar, as Init calls it while there is no list yet; a second run would copy a
    /// template that is already the middle band.
    /// </summary>
    private void CreateBands(SpriteMesh template)
    {
        const float Gap = 1f;
        foreach (var cap in caps) cap.ColorIndex = NoteTimingAccuracy.Okay.GetPaletteIndex();
        _coloredBackings = SetupRects(template.RectTransform, centerYScale, false);
        foreach (var (accuracy, band) in _coloredBackings)
        {
            if (accuracy == NoteTimingAccuracy.PerfectPlus) continue;
            // Late bands have no sign bit and give way at their left edge, early ones at their
            // right, so the gap is on the side towards the middle.
            if (accuracy == accuracy.GetAbsoluteRange()) band.OffsetMin += new Vector2(Gap, 0f);
            else band.OffsetMax -= new Vector2(Gap, 0f);
        }
    }
}
