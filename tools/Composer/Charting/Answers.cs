namespace Composer.Charting;

/// <summary>
/// Gives a beginner's notes their colours: what one bar asks in one colour, the next answers in the other. Tunes that begin
/// with a fall begin in red, and one that comes again looks the same again.
/// </summary>
public static class Answers
{
    public static void Color(List<Moment> moments)
    {
        var known = new Dictionary<string, int>();
        var last = 1;
        for (int start = 0, end; start < moments.Count; start = end)
        {
            end = start + 1;
            while (end < moments.Count && moments[end].Phrase == moments[start].Phrase)
                end++;
            var phrase = moments[start..end].FindAll(static m => !m.IsSwing);
            if (phrase.Count == 0)
                continue;
            var question = CountQuestion(phrase);
            // After a spin something new begins.
            var isNew = phrase.Count == 1 || (start > 0 && moments[start - 1].IsSwing);
            var first = Recall(phrase, question, known) ?? (isNew ? 1 - last : IsFalling(phrase) ? 1 : 0);
            for (var i = 0; i < phrase.Count; i++)
            {
                last = i < question ? first : 1 - first;
                if (phrase[i].Motif is { } motif && !known.TryAdd(motif, last))
                    last = known[motif];
                phrase[i].Color = last;
            }
        }
    }

    /// <returns>The colour in which the phrase begins if all of it, or a part, is to look as before.</returns>
    private static int? Recall(List<Moment> phrase, int question, Dictionary<string, int> known)
    {
        for (var i = 0; i < phrase.Count; i++)
            if (phrase[i].Motif is { } motif && known.TryGetValue(motif, out var color))
                return i < question ? color : 1 - color;
        return null;
    }

    private static bool IsFalling(List<Moment> phrase) => phrase[0].Height > phrase[1].Height + 0.01;

    /// <summary>The notes of the first bar, or half of them when the other bar has none.</summary>
    private static int CountQuestion(List<Moment> phrase)
    {
        var count = phrase.FindIndex(m => m.Bar != phrase[0].Bar);
        return count > 0 ? count : (phrase.Count + 1) / 2;
    }
}
