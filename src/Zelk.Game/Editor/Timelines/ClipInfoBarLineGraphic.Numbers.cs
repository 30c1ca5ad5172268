/*
 * Puts bar numbers on the shown window of the clip, through the labels of the text bar. Positions
 * come from GetDrawT, which reads state, so UpdateState stores the window before it calls
 * AddBarText. The step between numbers is searched first, then labels go only to its multiples.
 */
namespace Zelk.Editor;

public sealed partial class ClipInfoBarLineGraphic
{
    /// <summary>Numbers stand no closer than this, in units of the strip.</summary>
    private const float SmallestNumberGap = 30f;

    private const int LargestNumberStep = 1000;

    private void AddBarText()
    {
        if (detailedTimelineTextBar.Alive() is not { } bar) return;
        bar.StartPlacingText();
        if (state.clipInfo.Alive() is { } clip) AddBarText(clip, bar);
        bar.EndPlacingText();
    }

    private void AddBarText(ClipInfo clip, DetailedTimelineTextBar textBar)
    {
        var rect = RectTransform.Rect;
        var first = clip.GetBarAtTime(state.drawFromClipTime).FloorToInt();
        if (GetNumberStep(clip, first, rect.width) is not { } step) return;
        var last = clip.GetBarAtTime(state.drawUntilClipTime).CeilToInt();
        // Starting at a multiple keeps the same bars numbered while the window moves: with step 4
        // and first bar 5, numbers start at 8.
        for (var bar = first.RoundedCeil(step); bar <= last; bar += step)
        {
            var x = rect.xMin + rect.width * GetDrawT(clip.GetTimeAtBar(bar));
            textBar.AddText(StringUtils.GetTextForNumberBelow1000(bar), x, barLineSettings.color, rect.width, 0f);
        }
    }

    /// <summary>None when even the widest one would be too narrow.</summary>
    private int? GetNumberStep(ClipInfo clip, int firstBar, float width)
    {
        var start = GetDrawT(clip.GetTimeAtBar(firstBar));
        for (var step = 1; step <= LargestNumberStep; step++)
            if ((GetDrawT(clip.GetTimeAtBar(firstBar + step)) - start) * width >= SmallestNumberGap) return step;
        return null;
    }
}
