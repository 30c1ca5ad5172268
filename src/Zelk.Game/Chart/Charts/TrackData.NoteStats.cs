/*
 * Counts a chart's notes by kind and divides the counts by the duration to get rates.
 * UpdateNoteStats refills the whole struct from the playable notes; TakeHighest merges two results
 * value by value, and AreEqual compares them with a tolerance for the fractional values.
 */
namespace Zelk.Chart;

public partial class TrackData
{
    /// <summary>How many notes of each kind a chart has, and how many in a second of its track.</summary>
    public struct NoteStats
    {
        /// <summary>What records reserve for it.</summary>
        public const int SizeInBytes = 52;

        private const float ShortestDuration = 0.01f;
        private const float SameRate = 0.001f;

        public int matchNotes;
        public int tapNotes;

        /// <summary>Beats that are not held.</summary>
        public int beatNotes;

        /// <summary>A point for every held beat and one for every second it lasts.</summary>
        public float beatHoldWeights;
        public int spinNotes;
        public int holdNotes;

        // Named for minutes, counted in seconds.
        public float matchPerMin;
        public float tapPerMin;
        public float beatsPerMin;
        public float beatHoldsPerMin;
        public float spinPerMin;
        public float holdPerMin;

        /// <summary>
        /// Changes the struct in place, so call it on a variable; on a copy the result is lost. 120
        /// matches in 60 seconds give a rate of 2.
        /// </summary>
        public void UpdateNoteStats(PlayableNoteData noteData, float duration)
        {
            using var profiler = ProfilerBlock.Start("UpdateNoteStats");
            // CountNotes adds to the fields, so old counts must go first. This also leaves the
            // rates at zero when the duration is too short.
            this = default;
            CountNotes(noteData);
            // Written as a negation so that NaN returns here too, as every comparison with it is
            // false.
            if (!(duration > ShortestDuration)) return;
            matchPerMin = matchNotes / duration;
            tapPerMin = tapNotes / duration;
            beatsPerMin = beatNotes / duration;
            beatHoldsPerMin = beatHoldWeights / duration;
            spinPerMin = spinNotes / duration;
            holdPerMin = holdNotes / duration;
        }

        /// <summary>The larger of both, value by value.</summary>
        public static NoteStats TakeHighest(NoteStats a, NoteStats b) => new()
        {
            matchNotes = Math.Max(a.matchNotes, b.matchNotes),
            tapNotes = Math.Max(a.tapNotes, b.tapNotes),
            beatNotes = Math.Max(a.beatNotes, b.beatNotes),
            beatHoldWeights = TakeHighestFloat(a.beatHoldWeights, b.beatHoldWeights),
            spinNotes = Math.Max(a.spinNotes, b.spinNotes),
            holdNotes = Math.Max(a.holdNotes, b.holdNotes),
            matchPerMin = TakeHighestFloat(a.matchPerMin, b.matchPerMin),
            tapPerMin = TakeHighestFloat(a.tapPerMin, b.tapPerMin),
            beatsPerMin = TakeHighestFloat(a.beatsPerMin, b.beatsPerMin),
            beatHoldsPerMin = TakeHighestFloat(a.beatHoldsPerMin, b.beatHoldsPerMin),
            spinPerMin = TakeHighestFloat(a.spinPerMin, b.spinPerMin),
            holdPerMin = TakeHighestFloat(a.holdPerMin, b.holdPerMin),
        };

        /// <summary>The larger of two; what is not a finite number counts as missing.</summary>
        public static float TakeHighestFloat(float a, float b)
        {
            // Math.Max would pass on a NaN from either side, and one bad value would spoil every
            // later maximum. With 3 and NaN the result is 3; with two unusable values it is 0.
            if (!float.IsFinite(a)) return float.IsFinite(b) ? b : 0f;
            return float.IsFinite(b) ? Math.Max(a, b) : a;
        }

        /// <summary>
        /// Counts must match exactly, while weights and rates may differ slightly from rounding.
        /// </summary>
        public static bool AreEqual(NoteStats a, NoteStats b) =>
            a.matchNotes == b.matchNotes && a.tapNotes == b.tapNotes && a.beatNotes == b.beatNotes &&
            a.spinNotes == b.spinNotes && a.holdNotes == b.holdNotes &&
            a.beatHoldWeights.IsAbout(b.beatHoldWeights, SameRate) &&
            a.matchPerMin.IsAbout(b.matchPerMin, SameRate) && a.tapPerMin.IsAbout(b.tapPerMin, SameRate) &&
            a.beatsPerMin.IsAbout(b.beatsPerMin, SameRate) && a.beatHoldsPerMin.IsAbout(b.beatHoldsPerMin, SameRate) &&
            a.spinPerMin.IsAbout(b.spinPerMin, SameRate) && a.holdPerMin.IsAbout(b.holdPerMin, SameRate);

        /// <summary>
        /// The first test that matches decides, so a note counts for one kind at most and the order
        /// of the tests matters. Notes that match none are left out.
        /// </summary>
        private void CountNotes(PlayableNoteData noteData)
        {
            int beatStarts = 0, beatEnds = 0;
            var heldBeats = TrackTick.Zero;
            for (var i = 0; i < noteData.notes.Count; i++)
            {
                var note = noteData.notes[i];
                if (note.IsSpinner) spinNotes++;
                else if (note.IsColoredNoteToHit) tapNotes++;
                else if (note.IsFreestyleSection) holdNotes++;
                else if (note.IsNormalNote) matchNotes++;
                else if (note.IsDrumHitExtension) beatEnds++;
                else if (note.IsDrumHit)
                {
                    beatStarts++;
                    // The index must be the one in noteData.notes, as the drum is looked up by it.
                    // A hit without a drum adds no time.
                    heldBeats += noteData.GetDrumForNoteIndex(i)?.TickRange.Length ?? TrackTick.Zero;
                }
            }
            // An extension marks a held beat, so hits minus extensions leaves those not held. Five
            // hits and two extensions, with 3 seconds held in total, give 3 beat notes and a
            // weight of 3 + 2 = 5.
            beatNotes = beatStarts - beatEnds;
            beatHoldWeights = heldBeats.ToSecondsFloat() + beatEnds;
        }
    }
}
