namespace Zelk.Chart;

/// <summary>The words of one section of a track, phrase by phrase, on the track's timeline.</summary>
public sealed partial class PlayableLyricData
{
    public static readonly Func<TrackTick, Phrase, int> ComparePhraseStartTimeFunc =
        static (tick, phrase) => tick.CompareTo(phrase.TickRange.min);

    public List<Phrase> Phrases { get; } = [];

    /// <summary>The last phrase that starts at or before the tick; -1 before the first.</summary>
    public int FindPhraseAtTime(TrackTick tick) => Phrases.BinarySearchIterative(tick, ComparePhraseStartTimeFunc);

    public IntRange GetPhrasesForTickRange(TrackTickRange tickRange)
    {
        var range = default(IntRange);
        var first = FindPhraseAtTime(tickRange.min);
        for (var i = Math.Max(first, 0); i < Phrases.Count; i++)
        {
            if (Phrases[i].TickRange.IntersectsWith(tickRange)) range = range.GrowToInclude(i);
            else if (i > first) break;
        }
        return range;
    }

    /// <summary>The part of a line of lyrics that one clip section plays.</summary>
    public struct Phrase
    {
        public string Text;
        public List<PlayableSyllable> Syllables;
        public int ClipIndex;
        public int ClipLineIndex;

        /// <summary>The section of the track that plays it.</summary>
        public int ClipSectionIndex;

        public readonly TrackTickRange TickRange => new(
            Syllables.GetFirstElementOrDefault().TickRange.min, Syllables.GetLastElementOrDefault().TickRange.max);

        /// <summary>
        /// The syllable that holds a character; -1 for none. The hint is where to look first: the last answer.
        /// </summary>
        public readonly int GetSyllableForCharacterIndex(int characterIndexInText, int hint)
        {
            if (Syllables.IsNullOrEmpty()) return -1;

            var hinted = Syllables.GetElementOrDefault(hint).TextRange;
            if (IntRangeHelpers.IsIndexInRange(characterIndexInText, hinted)) return hint;

            var direction = characterIndexInText < hinted.max ? -1 : 1;
            for (var i = 1; i <= Syllables.Count; i++)
            {
                var index = (hint + i * direction).Repeat(Syllables.Count);
                if (IntRangeHelpers.IsIndexInRange(characterIndexInText, Syllables[index].TextRange)) return index;
            }
            return -1;
        }
    }
}
