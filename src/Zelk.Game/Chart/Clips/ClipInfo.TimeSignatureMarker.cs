/*
 * Describes a time signature in exact fractions of a whole note, so that bars add up without
 * rounding errors. The tick and the beat are separate: the divisor sets the tick, the beat type
 * and dot set the beat, and BeatsPerTick converts between them for the segments.
 */
namespace Zelk.Chart;

public partial class ClipInfo
{
    /// <summary>The note value that a beat lasts.</summary>
    public enum BeatLengthType
    {
        Crotchet = 0,
        Quaver = 1,
        Minim = 2,
    }

    public enum BeatLengthDotted
    {
        NoDot = 0,
        Dotted = 1,
    }

    /// <summary>The time signature from a tick on. A tick is the 1/<see cref="tickDivisor"/> note.</summary>
    public struct TimeSignatureMarker(int startingTick, int ticksPerBar, int tickDivisor)
        : IEquatable<TimeSignatureMarker>, IStoredCallbacks
    {
        // Files call the tick a beat.
        [Stored("startingBeat")] public int startingTick = startingTick;
        public int ticksPerBar = ticksPerBar;
        public int tickDivisor = tickDivisor;
        public BeatLengthType beatLengthType;
        public BeatLengthDotted beatLengthDotted;

        /// <summary>
        /// A dot makes the beat half as long again: a dotted crotchet is 1/4 * 3/2 = 3/8. An
        /// unknown type counts as a whole note.
        /// </summary>
        public readonly Rational BeatLength
        {
            get
            {
                var length = new Rational(1, beatLengthType switch
                {
                    BeatLengthType.Crotchet => 4,
                    BeatLengthType.Quaver => 8,
                    BeatLengthType.Minim => 2,
                    _ => 1,
                });
                return beatLengthDotted == BeatLengthDotted.Dotted ? length * new Rational(3, 2) : length;
            }
        }

        /// <summary>
        /// Needs a divisor other than 0, which a default marker lacks; validation raises it to at
        /// least 1.
        /// </summary>
        public readonly Rational TickLength => new(1, tickDivisor);

        /// <summary>
        /// In 6/8 with a dotted crotchet beat this is 1/8 / 3/8 = 1/3, which makes 2 beats a bar.
        /// </summary>
        public readonly Rational BeatsPerTick => TickLength / BeatLength;

        public readonly Rational BeatsPerBar => BeatsPerTick * ticksPerBar;

        public static int Sort(TimeSignatureMarker a, TimeSignatureMarker b) => a.startingTick.CompareTo(b.startingTick);

        public void OnBeforeSerialize()
        {
            // Raised to 1 first, because a negative number would become a huge one in the cast to
            // uint.
            tickDivisor = NearestPowerOfTwo(Math.Max(tickDivisor, 1));
            ticksPerBar = Math.Max(ticksPerBar, 1);
        }

        public readonly void OnAfterDeserialize()
        {
        }

        /// <summary>
        /// Validation finds out by this whether it changed a marker, so a new field has to count
        /// here and in the hash.
        /// </summary>
        public readonly bool Equals(TimeSignatureMarker other) =>
            startingTick == other.startingTick && ticksPerBar == other.ticksPerBar && tickDivisor == other.tickDivisor &&
            beatLengthType == other.beatLengthType && beatLengthDotted == other.beatLengthDotted;

        public override readonly bool Equals(object? obj) => obj is TimeSignatureMarker other && Equals(other);

        public override readonly int GetHashCode() =>
            HashCode.Combine(startingTick, ticksPerBar, tickDivisor, beatLengthType, beatLengthDotted);

        /// <summary>A tie goes to the larger one.</summary>
        private static int NearestPowerOfTwo(int value)
        {
            var below = 1 << BitOperations.Log2((uint)value);
            // For 6, 4 and 8 are equally near and 8 wins; 5 gives 4. The second condition keeps
            // the doubling from overflowing at 2^30.
            return value - below >= below - (value - below) && below <= int.MaxValue / 2 ? below * 2 : below;
        }
    }
}
