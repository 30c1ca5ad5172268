namespace Zelk.Chart;

public sealed partial class PlayableNoteData
{
    /// <summary>Between which notes each kind occurs, and how often. It keeps searches for a kind short.</summary>
    public sealed class NoteTypeRanges
    {
        private readonly int[] rangeMin = new int[Note.TypeCount];

        /// <summary>One past the last note; 0 where the kind does not occur.</summary>
        private readonly int[] rangeMax = new int[Note.TypeCount];

        private readonly int[] occurrences = new int[Note.TypeCount];

        public void Clear()
        {
            Array.Clear(rangeMin);
            Array.Clear(rangeMax);
            Array.Clear(occurrences);
        }

        public void HandleNote(int noteIndex, int typeCode)
        {
            if (occurrences[typeCode]++ == 0) rangeMin[typeCode] = noteIndex;
            rangeMax[typeCode] = noteIndex + 1;
        }

        public IntRange GetRangeNoteOfTypeCode(int typeCode) => new(rangeMin[typeCode], rangeMax[typeCode]);

        /// <summary>The range that holds every note of these kinds; empty when there is none.</summary>
        public IntRange GetRangeNoteOfType(NoteType mask)
        {
            var range = new IntRange(int.MaxValue, 0);
            for (var code = 0; code < Note.TypeCount; code++)
            {
                if (occurrences[code] == 0 || (mask & Note.GetNoteTypeForCode(code)) == 0) continue;
                range = new IntRange(Math.Min(range.min, rangeMin[code]), Math.Max(range.max, rangeMax[code]));
            }
            return range.max == 0 ? default : range;
        }

        public int GetOccurancesForTypeCode(int typeCode) => occurrences.GetElementOrDefault(typeCode);
    }
}
