namespace Composer.Charting;

/// <summary>
/// Gives a beginner's notes their colours: what one bar asks in one colour, the next answers in the other. Tunes that begin
/// with a fall begin in red, so that one that comes again looks the same again.
/// </summary>
public static class Answers
{
    public static void Color(List<Moment> moments)
    {
        var last = 1;
        for (int start = 0, end; start < moments.Count; start = end)
        {
            end = start + 1;
            while (end < moments.Count && moments[end].Phrase == moments[start].Phrase)
                end++;
            var notes = Enumerable.Range(start, end - start).Where(i => !moments[i].IsSwing).ToList();
            if (notes.Count == 0)
                continue;
            var question = CountQuestion(notes.ConvertAll(i => moments[i]));
            var isFalling = notes.Count > 1 && moments[notes[0]].Height > moments[notes[1]].Height + 0.01;
            var first = notes.Count == 1 ? 1 - last : isFalling ? 1 : 0;
            for (var i = 0; i < notes.Count; i++)
                moments[notes[i]] = moments[notes[i]] with { Color = last = i < question ? first : 1 - first };
        }
    }

    /// <summary>The notes of the first bar, or half of them when the other bar has none.</summary>
    private static int CountQuestion(List<Moment> phrase)
    {
        var count = phrase.FindIndex(m => m.Bar != phrase[0].Bar);
        return count > 0 ? count : (phrase.Count + 1) / 2;
    }
}
