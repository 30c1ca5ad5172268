/*
 * Turns a hold's start note and the continuations after it into a freestyle section with a path of
 * segments. BuildSections calls BuildHold at each hold start: FindHoldPoints collects the notes,
 * AddPoint lays their segments, and AddDefaultEnd supplies an end where only the start was found.
 * The segments of all holds go into the one list _freestyleSegments, so a hold has to be complete
 * before the next one begins.
 */
namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    private const float HoldWidth = 2f;
    private const int ColorCycle = 8;
    /// <summary>
    /// Only bounds the scan: past the last note of these kinds FindHoldPoints has nothing left to
    /// find. What stops it earlier is a section starter, not a tap.
    /// </summary>
    private const NoteType EndsHoldScan =
        NoteType.SpinStart | NoteType.HoldStart | NoteType.SectionContinuationOrEnd | NoteType.Tap | NoteType.ScratchStart;

    /// <summary>How long before its next point a path begins to fill the way there.</summary>
    private static readonly TrackTick FillLength = TrackTick.OneDecisecond;

    private void BuildHold(int start)
    {
        using var pointNotes = ListPool<int>.GetBorrowBlock();
        var interruption = FindHoldPoints(start, pointNotes.List);

        PrepareNewSection(out FreestyleSection hold, start);
        hold.color = notes[start].colorIndex;
        hold.segments = new FreestyleSection.ListSectionWrapper(_freestyleSegments);
        foreach (var pointNote in pointNotes.List) AddPoint(ref hold, notes[pointNote]);
        if (hold.segments.Count <= 1) AddDefaultEnd(ref hold, start, interruption);

        var last = hold.segments.GetLastElementOrDefault();
        // The last point has no way onward, so its curve type tells how the hold ends: Release
        // stays Release, everything else fades off. Cos then replaces the value, which would mean
        // nothing as a curve.
        hold.endType = (int)last.curveType == (int)FreestyleSection.EndType.Release
            ? FreestyleSection.EndType.Release
            : FreestyleSection.EndType.FadeOff;
        last.curveType = FreestyleSection.CurveType.Cos;
        hold.segments.SetLastElementOrDefault(last);
        FinaliseSection(ref hold, pointNotes.List[^1], last.tick);
    }

    /// <summary>
    /// Gathers the notes through which the hold leads, its start first. Answers the first other note on the way that
    /// the wheel has to turn for; -1 for none.
    /// </summary>
    private int FindHoldPoints(int start, List<int> pointNotes)
    {
        pointNotes.Add(start);
        var interruption = -1;
        var end = TypeRanges.GetRangeNoteOfType(EndsHoldScan).max;
        for (var i = start + 1; i < end; i++)
        {
            var note = notes[i];
            // Tested before the break, so that a section starter counts as an interruption too.
            // With a hold at 4, a coloured note at 5, a continuation at 6 and a spin at 7, the
            // points are 4 and 6 and the answer is 5.
            if (interruption < 0 && (note.IsSectionStarter || note.IsColoredNote)) interruption = i;
            if (note.IsSectionStarter) break;
            if (!note.IsSectionContinuation) continue;
            BindSectionContinuationToNoteIndex(i, start);
            pointNotes.Add(i);
        }
        return interruption;
    }

    private static void AddPoint(ref FreestyleSection hold, Note note)
    {
        var last = hold.segments.GetLastElementOrDefault();
        if (last.curveType == FreestyleSection.CurveType.Fill) AddFill(ref hold, last, note.tick);

        // The last segment is read anew, as AddFill may have added one that lies later than this
        // note; ticks must not run backwards.
        hold.segments.Add(new FreestyleSection.Segment
        {
            tick = note.tick.Max(hold.segments.GetLastElementOrDefault().tick),
            center = note.column,
            size = HoldWidth,
            curveType = (FreestyleSection.CurveType)note.FreestyleEndType,
        });
    }

    /// <summary>Lets the path run straight on and fill the way to the next point only shortly before it.</summary>
    private static void AddFill(ref FreestyleSection hold, FreestyleSection.Segment last, TrackTick nextTick)
    {
        var points = hold.segments;
        last.tick = last.tick.Min(nextTick - FillLength).Max(points[0].tick + 1);
        // With two points the line above already keeps the distance to the one before. A point at
        // 500 ms with the next at 2000 ms stays and the fill starts at 1900; with the next at 550
        // ms it is pulled back to 450.
        if (points.Count >= 3) last.tick = last.tick.Max(points[points.Count - 2].tick + 1);
        last.curveType = FreestyleSection.CurveType.Straight;
        points.SetLastElementOrDefault(last);

        hold.segments.Add(new FreestyleSection.Segment
        {
            tick = (nextTick - FillLength).Max(last.tick + 1),
            center = last.center,
            size = HoldWidth,
            curveType = FreestyleSection.CurveType.Fill,
        });
    }

    private void AddDefaultEnd(ref FreestyleSection hold, int start, int interruption)
    {
        var end = hold.segments[0];
        if (interruption < 0)
        {
            end.tick += FreestyleSection.TicksBackFromNextNoteOnDefault;
        }
        else
        {
            var note = notes[start];
            var next = notes[interruption];
            var halfWay = (note.tick + next.tick) / 2;
            // The later of the two wins: with 100 ticks back and a start at 0, a next note at 1000
            // gives 900, one at 150 gives 75.
            end.tick = halfWay.Max(next.tick - FreestyleSection.TicksBackFromNextNoteOnDefault);
            if (next.IsColoredNote || next.IsFreestyleSection)
                end.center = next.colorIndex == note.colorIndex ? next.column : WrapColumn(next.column + ColorCycle / 2);
        }
        hold.segments.Add(end);
        AddInvalidNoteIndex(start, FreestyleSectionWithoutEndInfo.Default);
    }

    /// <summary>The colours come round again after so many columns: the nearest such column to the middle.</summary>
    private static int WrapColumn(int column)
    {
        // Columns 0 to 4 stay, 5 to 7 become -3 to -1.
        var wrapped = column.Repeat(ColorCycle);
        return wrapped > ColorCycle / 2 ? wrapped - ColorCycle : wrapped;
    }
}
