namespace Zelk.Editor;

/// <summary>What the editor does to lists of turns. All times are seconds on the track.</summary>
public static class TrackTurnEdits
{
    /// <summary>What is left of a turn when others take its place must be worth keeping.</summary>
    private const float ShortestRest = 0.05f;

    private const float Margin = 0.01f;

    /// <summary>Lays copied turns into the list from a time on, at the distances that they had, and answers which they are.</summary>
    public static IntRange Paste(List<TrackTurn> turns, List<TrackTurn> copied, double time, float end)
    {
        var first = copied[0].startTime;
        MakeRoom(turns, new FloatRange((float)time, (float)time + copied[^1].EndTime - first));

        var count = turns.Count;
        var shift = (float)(time - first);
        foreach (var original in copied)
        {
            var turn = original;
            turn.startTime += shift;
            var newEnd = MathF.Min(turn.EndTime, end);
            if (newEnd - turn.startTime < ShortestRest) continue;
            turn.EndTime = newEnd;
            turns.Add(turn);
        }
        return new IntRange(count, turns.Count);
    }

    /// <summary>Cuts turns back where they reach into the window.</summary>
    private static void MakeRoom(List<TrackTurn> turns, FloatRange window)
    {
        var widened = new FloatRange(window.min - Margin, window.max + Margin);
        for (var i = turns.Count - 1; i >= 0; i--)
        {
            var turn = turns[i];
            var range = turn.TimeRange;
            if (!range.IntersectsWith(widened)) continue;
            if (range.min < widened.min) range.max = MathF.Min(range.max, window.min);
            else range.min = MathF.Max(range.min, window.max);
            if (range.Size < ShortestRest)
            {
                turns.RemoveAt(i);
                continue;
            }
            (turn.startTime, turn.length) = (range.min, range.Size);
            turns[i] = turn;
        }
    }
}
