/*
 * Reverses the order of four bytes: 0x11223344 becomes 0x44332211.
 */
using System.Buffers.Binary;

namespace Brenko.Utility;

public static class BitUtils
{
    public static uint ReverseBytes(uint value) => BinaryPrimitives.ReverseEndianness(value);
}
