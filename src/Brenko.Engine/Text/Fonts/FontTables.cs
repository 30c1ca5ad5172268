using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Brenko.Engine;

/// <summary>
/// The library that reads fonts trusts them: in one that is cut off it reads what lies behind it in memory, and the whole
/// program ends. So the list of a font's tables is looked through first.
/// </summary>
public static class FontTables
{
    private const int HeaderSize = 12, EntrySize = 16;
    private const uint HeadTag = 0x68656164;

    /// <param name="start">Where the font begins in its file, which may hold several.</param>
    public static bool AreWithin(ReadOnlySpan<byte> file, int start) => Check(file, start, sums: false);

    /// <summary>Each table says what its numbers add up to. Not all fonts that people have installed are right in that.</summary>
    public static bool AreUndamaged(ReadOnlySpan<byte> file, int start) => Check(file, start, sums: true);

    private static bool Check(ReadOnlySpan<byte> file, int start, bool sums)
    {
        if (start < 0 || start > file.Length - HeaderSize) return false;
        var count = BinaryPrimitives.ReadUInt16BigEndian(file[(start + 4)..]);
        var entries = file[(start + HeaderSize)..];
        if (count == 0 || entries.Length < count * EntrySize) return false;
        for (var i = 0; i < count; i++, entries = entries[EntrySize..])
        {
            var offset = BinaryPrimitives.ReadUInt32BigEndian(entries[8..]);
            var length = BinaryPrimitives.ReadUInt32BigEndian(entries[12..]);
            if ((ulong)offset + length > (ulong)file.Length) return false;
            if (!sums) continue;
            var table = file.Slice((int)offset, (int)length);
            var sum = Sum(table);
            // That one's sum was made before the sum of the whole file was written into it.
            if (BinaryPrimitives.ReadUInt32BigEndian(entries) == HeadTag && length >= 12) sum -= BinaryPrimitives.ReadUInt32BigEndian(table[8..]);
            if (sum != BinaryPrimitives.ReadUInt32BigEndian(entries[4..])) return false;
        }
        return true;
    }

    private static uint Sum(ReadOnlySpan<byte> table)
    {
        var sum = 0u;
        foreach (var number in MemoryMarshal.Cast<byte, uint>(table)) sum += BinaryPrimitives.ReverseEndianness(number);
        Span<byte> rest = stackalloc byte[4];
        rest.Clear();
        table[(table.Length & ~3)..].CopyTo(rest);
        return sum + BinaryPrimitives.ReadUInt32BigEndian(rest);
    }
}
