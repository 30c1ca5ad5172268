/*
 * Adds, removes and moves the clip's cue points. Each change ends in SortCuePoints, which restores
 * the order by time and marks the clip dirty. Adding and removing look a point up by time with a
 * tolerance of a millisecond, while moving goes by index.
 */
namespace Zelk.Chart;

public partial class ClipInfo
{
    private const double SameCuePoint = 0.001;

    /// <summary>None is set before the music.</summary>
    public bool WouldAddCuePoint(double time) => !HasCuePoint(Math.Max(time, 0));

    /// <returns>Where it lies.</returns>
    public double AddCuePoint(double time)
    {
        time = Math.Max(time, 0);
        if (HasCuePoint(time)) return time;
        cuePoints.Add(new CuePoint("", time));
        SortCuePoints();
        return time;
    }

    public bool HasCuePoint(double time) => FindCuePoint(time) >= 0;

    public void RemoveCuePoint(double time)
    {
        var index = FindCuePoint(time);
        if (index < 0) return;
        cuePoints.RemoveAt(index);
        // Removal leaves the order intact; the call is needed for the SetDirty in it.
        SortCuePoints();
    }

    public double GetNewCueTime(double oldTime, double offset, bool quantise)
    {
        var time = oldTime + offset;
        // Clamped after quantising, since the nearest beat can lie before the clip's start or past
        // its end.
        return (quantise ? QuantizeTime(time) : time).Clamp(0, ClipLength);
    }

    /// <summary>
    /// Uses the same calculation as MoveCuePoint, so that both agree; an index outside the list
    /// gives false.
    /// </summary>
    public bool WillMoveCuePoint(int index, double offset, bool quantise) =>
        cuePoints.TryGetElement(index, out var cuePoint) &&
        !IsSameTime(GetNewCueTime(cuePoint.time, offset, quantise), cuePoint.time);

    /// <summary>The place that the cue point has afterwards among the others, and by how many seconds it moved.</summary>
    public int MoveCuePoint(int index, double offset, bool quantise, out double timeUsed)
    {
        timeUsed = 0;
        if (!cuePoints.TryGetElement(index, out var cuePoint)) return index;

        var newTime = GetNewCueTime(cuePoint.time, offset, quantise);
        // Can differ from the offset: a point at 0.3 moved by -1 stops at 0, so this is -0.3.
        timeUsed = newTime - cuePoint.time;
        cuePoints[index] = new CuePoint(cuePoint.name, newTime);
        SortCuePoints();
        // Sorting may have changed the index, so the point is looked up again. Names can repeat,
        // as new points all get an empty one, and the time then decides.
        return FindClosestOfName(cuePoint.name, newTime);
    }

    private int FindCuePoint(double time) => cuePoints.FindIndex(cuePoint => Math.Abs(cuePoint.time - time) <= SameCuePoint);

    private int FindClosestOfName(string name, double time)
    {
        var closest = -1;
        for (var i = 0; i < cuePoints.Count; i++)
        {
            if (cuePoints[i].name != name) continue;
            if (closest < 0 || Math.Abs(cuePoints[i].time - time) < Math.Abs(cuePoints[closest].time - time)) closest = i;
        }
        return closest;
    }

    private void SortCuePoints()
    {
        // A stable sort keeps points with equal times in their present order.
        cuePoints.StableSort(CuePoint.Sort);
        SetDirty();
    }
}
