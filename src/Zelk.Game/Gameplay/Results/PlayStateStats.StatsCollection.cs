/*
 * Counts how notes were hit, by grade, by points and by how far off they were. AddScore takes
 * notes judged by time and AddProportionalScore those judged by their share of points; both choose
 * a grade and pass it to AddStat, which raises the counter and, where it applies, the averages.
 * The structs lie in stored records byte for byte, so their fields and sizes have to stay as they
 * are.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Zelk.Gameplay;

public partial struct PlayStateStats
{
    /// <summary>How the notes of one kind were hit.</summary>
    [StructLayout(LayoutKind.Sequential)]
    public struct StatsCollection
    {
        /// <summary>A miss counts as so far off.</summary>
        private static readonly TrackTick TimePenaltyPerFailure = TrackTick.FromMilliseconds(300);

        /// <summary>
        /// Keeps the sign and takes in hits only, while absoluteAverage takes distances and misses
        /// too: hits at -10 and 10 ticks average 0 here and 10 there.
        /// </summary>
        public AverageTickOffset average;
        public AverageTickOffset absoluteAverage;
        private StatValues _statValues;
        public int score;
        public int maxPossibleScore;

        /// <summary>
        /// Null without a timed hit, whereas AbsAverageTiming falls back to half a second.
        /// </summary>
        public readonly float? AverageTiming => average.counted < 1 ? null : average.ToSecondsFloat();

        public readonly float AbsAverageTiming => absoluteAverage.ToSecondsFloat();

        public readonly int Total
        {
            get
            {
                var total = 0;
                foreach (var value in _statValues) total += value;
                return total;
            }
        }

        public readonly int GetStat(NoteTimingAccuracy type) =>
            GetIndex(type) is var index and >= 0 ? _statValues[index] : 0;

        /// <summary>Adds to the counter of a grade, and one time to the averages.</summary>
        public void AddStat(NoteTimingAccuracy type, int value, int? offset)
        {
            if (value == 0) return;
            // The penalty is added once for a call, however large the value is.
            if (type == NoteTimingAccuracy.Failed) absoluteAverage.Add((long)TimePenaltyPerFailure);
            else if (type.IsValidTimeRange() && offset is { } ticks)
            {
                average.Add(ticks);
                absoluteAverage.Add(Math.Abs(ticks));
            }
            // A grade without a counter has index -1 and is not counted.
            if (GetIndex(type) is var index and >= 0) _statValues[index] += value;
        }

        /// <summary>Counts a note whose hit was judged.</summary>
        public void AddScore(NoteTimingAccuracy type, int value, int maxScore, int? offset)
        {
            if (maxScore <= 0) return;
            score += value.Clamp(0, maxScore);
            maxPossibleScore += maxScore;
            // No points make a miss whatever the grade. Early PerfectPlus joins the late one, so
            // the tie breaker counts both, but its offset keeps its sign.
            if (value == 0 || type is NoteTimingAccuracy.Pending or NoteTimingAccuracy.Failed)
                AddStat(NoteTimingAccuracy.Failed, 1, null);
            else if (type == NoteTimingAccuracy.EarlyPerfectPlus) AddStat(NoteTimingAccuracy.PerfectPlus, 1, offset);
            else AddStat(type.IsValidTimeRange() ? type : NoteTimingAccuracy.Okay, 1, offset);
        }

        /// <summary>Counts a note that was held or just caught: whole, in part, or not at all.</summary>
        public void AddProportionalScore(int value, int maxScore)
        {
            value = Math.Max(Math.Min(value, maxScore), 0);
            score += value;
            maxPossibleScore += maxScore;
            // The upper bound is checked first: 100 of 100 is Perfect, 40 is Okay and 0 is Failed.
            var type = value >= maxScore ? NoteTimingAccuracy.Perfect :
                value < 1 ? NoteTimingAccuracy.Failed : NoteTimingAccuracy.Okay;
            AddStat(type, 1, null);
        }

        /// <summary>The counters lie in this order.</summary>
        private static int GetIndex(NoteTimingAccuracy type) => type switch
        {
            NoteTimingAccuracy.Failed => 0,
            >= NoteTimingAccuracy.Okay and <= NoteTimingAccuracy.PerfectPlus => type - NoteTimingAccuracy.Okay + 1,
            >= NoteTimingAccuracy.EarlyOkay and <= NoteTimingAccuracy.EarlyPerfectPlus =>
                type - NoteTimingAccuracy.EarlyOkay + 6,
            _ => -1,
        };
    }

    [StructLayout(LayoutKind.Sequential)]
    public struct AverageTickOffset
    {
        private const float WhenNothingWasCounted = 0.5f;

        public int counted;
        public long totalOffset;

        /// <summary>
        /// Whole division drops parts of a tick: 7 ticks over 2 hits give 3.
        /// </summary>
        public readonly float ToSecondsFloat() =>
            counted == 0 ? WhenNothingWasCounted : Note.TicksToSeconds(totalOffset / counted);

        public void Add(long offset)
        {
            totalOffset += offset;
            counted++;
        }
    }

    /// <summary>
    /// 13 counters of 4 bytes bring a StatsCollection to 96 bytes with padding; the eight in a
    /// record take 768 of its 824.
    /// </summary>
    [InlineArray(13)]
    private struct StatValues
    {
        private int _first;
    }
}
