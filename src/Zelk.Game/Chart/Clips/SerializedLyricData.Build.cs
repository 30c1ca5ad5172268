/*
 * Turns the lyrics text and its events into lines of timed syllables when Lines is read and none
 * are built. BuildSyllables cuts the text at the line marks, BuildLine strips the join marks and
 * notes where each syllable lies in both texts, and TimeSyllables then hands out the syllable
 * events in order across all lines. The result stays in _lines until ForgetLines, which has to
 * follow a change to the words or events, or Lines keeps answering with the old ones.
 */
using System.Text;

namespace Zelk.Chart;

public partial class SerializedLyricData
{
    private const char LineMark = '@';
    private const char JoinMark = '-';
    private const char HyphenMark = '=';

    private static readonly TrackTick SyllableLength = TrackTick.FromMilliseconds(50);

    // Words that nobody has timed yet follow each other at an even pace.
    private static readonly TrackTick UntimedStart = TrackTick.FromMilliseconds(2000);
    private static readonly TrackTick UntimedLength = TrackTick.FromMilliseconds(100);
    private static readonly TrackTick UntimedGap = TrackTick.FromMilliseconds(750);
    private static readonly TrackTick UntimedLineGap = TrackTick.FromMilliseconds(2500);

    private readonly List<Line> _lines = [];

    public List<Line> Lines
    {
        get
        {
            if (_lines.Count == 0) BuildSyllables();
            return _lines;
        }
    }

    public int LineCount => Lines.Count;

    /// <summary>Words or times have changed.</summary>
    public void ForgetLines() => _lines.Clear();

    public void OnBeforeSerialize() => ForgetLines();

    public void OnAfterDeserialize() => ForgetLines();

    private void BuildSyllables()
    {
        _lines.Clear();
        if (string.IsNullOrEmpty(fullLyricsString)) return;

        using var words = ListPool<IntRange>.GetBorrowBlock();
        var lineStart = 0;
        while (lineStart <= fullLyricsString.Length)
        {
            var lineEnd = fullLyricsString.IndexOf(LineMark, lineStart);
            if (lineEnd < 0) lineEnd = fullLyricsString.Length;
            words.List.Clear();
            StringUtils.SplitByWhitespace(fullLyricsString.AsSpan(lineStart, lineEnd - lineStart), words.List);
            // A part without words adds no line, so line indices count only those that have some.
            if (words.List.Count > 0) _lines.Add(BuildLine(words.List, lineStart));
            lineStart = lineEnd + 1;
        }
        TimeSyllables();
    }

    /// <summary>
    /// "hel- lo wor= ld" becomes "hello wor-ld", with text ranges 0 to 3, 3 to 5, 6 to 10 and 10 to
    /// 12, ends excluded. The ranges in the full lyrics still cover the marks.
    /// </summary>
    private Line BuildLine(List<IntRange> words, int lineStart)
    {
        var text = new StringBuilder();
        var syllables = new List<PlayableSyllable>(words.Count);
        var joins = true;
        var previousEnd = lineStart;
        foreach (var word in words)
        {
            var range = word + lineStart;
            if (!joins) text.Append(HasLineBreak(previousEnd, range.min) ? '\n' : ' ');
            var textStart = text.Length;
            joins = AppendWord(text, range);
            syllables.Add(new PlayableSyllable { TextRange = new IntRange(textStart, text.Length), FullLyricTextRange = range });
            joins |= text.Length == 0;
            previousEnd = range.max;
        }
        return new Line(text.ToString(), syllables);
    }

    /// <summary>Adds the word without its mark; true when the next one joins it.</summary>
    private bool AppendWord(StringBuilder text, IntRange word)
    {
        var mark = fullLyricsString[word.max - 1];
        var joins = mark is JoinMark or HyphenMark;
        text.Append(fullLyricsString, word.min, word.Length - (joins ? 1 : 0));
        if (mark == HyphenMark) text.Append('-');
        return joins;
    }

    private bool HasLineBreak(int start, int end) =>
        fullLyricsString.AsSpan(start, end - start).IndexOfAny('\n', '\r') >= 0;

    /// <summary>
    /// Without events, a first line of two words gets 2000 to 2100 and 2850 to 2950 ms, and the
    /// next line starts at 6200. When events run out midway, the remaining words follow the last
    /// timed syllable.
    /// </summary>
    private void TimeSyllables()
    {
        var eventIndex = -1;
        var untimed = UntimedStart;
        foreach (var line in _lines)
        {
            for (var i = 0; i < line.Syllables.Count; i++)
            {
                var syllable = line.Syllables[i];
                eventIndex = NextSyllableEvent(eventIndex);
                var isTimed = eventIndex < events.Count;
                syllable.EventIndex = isTimed ? eventIndex : -1;
                syllable.TickRange = isTimed ? GetEventRange(eventIndex) : new TrackTickRange(untimed, untimed + UntimedLength);
                line.Syllables[i] = syllable;
                // Only within a line: the start of the next line does not shorten the last
                // syllable of this one.
                if (i > 0) EndBefore(line.Syllables, i - 1, syllable.TickRange.min);
                untimed = syllable.TickRange.max + UntimedGap;
            }
            untimed += UntimedLineGap;
        }
    }

    private int NextSyllableEvent(int eventIndex)
    {
        do eventIndex++;
        while (eventIndex < events.Count && events[eventIndex].type != ClipEvent.EventType.Syllable);
        // Stays at the count once the events run out, so further calls give the same answer.
        return Math.Min(eventIndex, events.Count);
    }

    private TrackTickRange GetEventRange(int eventIndex)
    {
        var start = events[eventIndex].Tick;
        // Past the last event this is a default one, of type None, so the syllable gets the fixed
        // length.
        var next = events.GetElementOrDefault(eventIndex + 1);
        return new TrackTickRange(start, next.type == ClipEvent.EventType.SyllableEnd ? next.Tick : start + SyllableLength);
    }

    private static void EndBefore(List<PlayableSyllable> syllables, int index, TrackTick nextStart)
    {
        var syllable = syllables[index];
        // The end is pulled back to the next start, but stays at least one tick after its own: 100
        // to 150 ends at 120 when the next starts there, and at 101 when the next starts at 100.
        syllable.TickRange.max = syllable.TickRange.max.Min(nextStart.Max(syllable.TickRange.min + 1));
        syllables[index] = syllable;
    }
}
