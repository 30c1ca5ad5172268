namespace Zelk.Editor;

/// <summary>The seconds over the zoomed timeline.</summary>
public sealed partial class ClipInfoEditorPanel
{
    private const float NarrowestStep = 110f;
    private const float SecondsWidth = 100f;
    private const float PreviewTimeWidth = 150f;

    private static readonly Color PreviewTimeColor = new(0f, 1f, 1f);

    /// <summary>Labels every so many seconds, as many as have room, and where the clip stands to the millisecond.</summary>
    public void UpdateClipTimingInfo(double previewStartTime, double previewLength)
    {
        if (!clipTimingTextBar.IsAlive()) return;
        var width = clipTimingTextBar.RectTransform.Rect.width;
        Span<char> text = stackalloc char[48];
        clipTimingTextBar.StartPlacingText();
        if (GetSecondsStep(previewLength, width) is { } step)
        {
            var last = previewStartTime + previewLength + step;
            for (var second = step * Math.Floor(previewStartTime / step); second <= last; second += step)
            {
                var x = (float)((second - previewStartTime) / previewLength * width);
                clipTimingTextBar.AddText(text[..WriteSeconds(text, (long)second)], x, Color.White, SecondsWidth, 0f);
            }
        }
        var time = PreviewTime;
        clipTimingTextBar.AddText(
            text[..WritePreviewTime(text, time)], (float)((time - previewStartTime) / previewLength * width), PreviewTimeColor, PreviewTimeWidth, 0f);
        clipTimingTextBar.EndPlacingText();
    }

    /// <summary>None where not even one label has room.</summary>
    public static double? GetSecondsStep(double previewLength, float width)
    {
        var labels = MathF.Floor(width / NarrowestStep);
        return labels >= 1f ? Math.Ceiling(previewLength / labels) : null;
    }

    public static int WriteSeconds(Span<char> text, long second)
    {
        var whole = Math.Abs(second);
        text.TryWrite($"{(second < 0 ? " - " : "")}{whole / 60:00}:{whole % 60:00}", out var length);
        return length;
    }

    public static int WritePreviewTime(Span<char> text, double time)
    {
        // What is a millisecond to the player may be a hair less in a double.
        var milliseconds = (Math.Abs(time) * 1e6).RoundToLong() / 1000;
        var second = milliseconds / 1000;
        text.TryWrite($"{(time < 0 ? "-" : "")}<mspace=0.7em>{second / 60:00}:{second % 60:00}.{milliseconds % 1000:000}", out var length);
        return length;
    }
}
