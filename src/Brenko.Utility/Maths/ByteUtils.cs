/*
 * Asks HasRoom before touching the array and moves the caller's offset only on success, so a chain
 * of calls walks through a buffer, provided that reading keeps the order and types of writing.
 * Floats travel as their four bytes of bits, bools as one byte. A failed read and a stored 0
 * return the same; only the unmoved offset tells them apart.
 */
using System.Buffers.Binary;

namespace Brenko.Utility;

/// <summary>
/// Reads and writes little-endian values at an offset that advances. What does not lie inside the array reads as 0,
/// is not written, and leaves the offset where it was.
/// </summary>
public static class ByteUtils
{
    /// <summary>
    /// Reinterprets the bits instead of rounding: 1f becomes 0x3F800000.
    /// </summary>
    public static int ToBinaryInt(float value) => BitConverter.SingleToInt32Bits(value);

    public static float FromBinaryInt(int value) => BitConverter.Int32BitsToSingle(value);

    public static int ReadInt(byte[]? bytes, ref int offset)
    {
        if (!HasRoom(bytes, offset, sizeof(int)))
            return 0;
        var value = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(offset));
        offset += sizeof(int);
        return value;
    }

    public static float ReadFloat(byte[]? bytes, ref int offset) => FromBinaryInt(ReadInt(bytes, ref offset));

    /// <summary>
    /// Any byte but 0 is true; without room the increment is not reached.
    /// </summary>
    public static bool ReadBool(byte[]? bytes, ref int offset) =>
        HasRoom(bytes, offset, 1) && bytes![offset++] != 0;

    public static void WriteInt(byte[]? bytes, int value, ref int offset)
    {
        if (!HasRoom(bytes, offset, sizeof(int)))
            return;
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(offset), value);
        offset += sizeof(int);
    }

    public static void WriteFloat(byte[]? bytes, float value, ref int offset) =>
        WriteInt(bytes, ToBinaryInt(value), ref offset);

    public static void WriteBool(byte[]? bytes, bool value, ref int offset)
    {
        if (HasRoom(bytes, offset, 1))
            bytes![offset++] = value ? (byte)1 : (byte)0;
    }

    /// <summary>
    /// Subtracting from the length cannot overflow, as adding to an offset near int.MaxValue would.
    /// For an array shorter than the size the right side is negative, so no offset passes.
    /// </summary>
    private static bool HasRoom(byte[]? bytes, int offset, int size) =>
        bytes != null && offset >= 0 && offset <= bytes.Length - size;
}
