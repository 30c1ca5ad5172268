namespace Zelk.Editor;

/// <summary>The bars that the song list plays while the song is selected.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Takes the first bar and the one after the last from what the player typed. Without the second the length stays.</summary>
    public void EndPreviewLoopStart(string text)
    {
        if (frameInfo.trackData is not { } track || track.TrackDataList.GetFirstElementOrDefault() is not { } chart) return;
        var bars = new IntRange(
            track.ClipSections.GetFirstElementOrDefault().startingTrackBar, track.ClipSections.GetLastElementOrDefault().endTrackBar);
        var lead = track.LeadOfMusic.Bars;
        var current = chart.previewLoopBars - lead;
        if (ReadPreviewLoop(text, current, bars - lead) is not { } loop || loop == current) return;

        BeginEditingJustObject(chart);
        chart.previewLoopBars = loop + lead;
        EndEditing();
    }

    /// <param name="bars">Those that there are.</param>
    /// <returns>None where the text names no bar, or there is none to name.</returns>
    public static IntRange? ReadPreviewLoop(string text, IntRange current, IntRange bars)
    {
        var first = text.AsSpan().GetFirstNumericSequence(out var rest);
        if (first.IsEmpty || bars.Length <= 0) return null;
        var start = ReadBar(first).Clamp(bars.min, bars.max - 1);
        var second = rest.GetFirstNumericSequence();
        var end = second.IsEmpty ? start + Math.Max(current.Length, 1) : Math.Max(start + 1, ReadBar(second));
        return new IntRange(start, Math.Min(end, bars.max));
    }

    /// <summary>So many digits that they name no number stand for the last bar.</summary>
    private static int ReadBar(ReadOnlySpan<char> digits) => int.TryParse(digits, out var bar) ? bar : int.MaxValue;
}
