/*
 * Packs a note into a fixed eight-byte form and unpacks it again, with all fields unchanged as
 * long as the tick fits an int.
 */
using System.Runtime.InteropServices;

namespace Zelk.Chart;

public partial struct Note
{
    /// <summary>
    /// A note in the eight bytes in which charts store it. Times reach just short of six hours.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    public struct BinaryFormat(Note note) : IEquatable<BinaryFormat>
    {
        public const int ByteCount = 8;

        /// <summary>
        /// An int ends at 2147483647 ticks, about 21474 seconds at 100000 a second; a later tick
        /// wraps without an exception. Order and sizes of the fields make up the stored layout: 4 +
        /// 1 + 1 + 1 + 1 bytes.
        /// </summary>
        public int tk = unchecked((int)note.tick.value);
        public byte tp = note.type;
        public byte c = note.colorIndex;
        public sbyte p = note.column;
        public byte s = note.unfilteredSize;

        public readonly Note Note => new()
        {
            tick = new TrackTick(tk),
            type = tp,
            colorIndex = c,
            column = p,
            unfilteredSize = s,
        };

        public readonly bool Equals(BinaryFormat other) =>
            tk == other.tk && tp == other.tp && c == other.c && p == other.p && s == other.s;

        public override readonly bool Equals(object? obj) => obj is BinaryFormat other && Equals(other);

        public override readonly int GetHashCode() => HashCode.Combine(tk, tp, c, p, s);
    }
}
