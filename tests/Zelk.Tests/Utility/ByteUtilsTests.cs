/*
 * Checks that ByteUtils stores values in a fixed byte order and leaves the buffer and the shared
 * ref offset alone when a value does not fit.
 */
namespace Zelk.Tests.Utility;

public class ByteUtilsTests
{
    [Fact]
    public void Values_come_back_little_endian_and_advance_the_offset()
    {
        var bytes = new byte[9];
        var offset = 0;
        ByteUtils.WriteInt(bytes, 0x01020304, ref offset);
        ByteUtils.WriteFloat(bytes, -1.5f, ref offset);
        ByteUtils.WriteBool(bytes, true, ref offset);
        Assert.Equal(9, offset);
        // The low byte of 0x01020304 is 4, so this check alone settles the byte order; writing and
        // reading back would agree in either order.
        Assert.Equal(4, bytes[0]);

        offset = 0;
        Assert.Equal(0x01020304, ByteUtils.ReadInt(bytes, ref offset));
        Assert.Equal(-1.5f, ByteUtils.ReadFloat(bytes, ref offset));
        Assert.True(ByteUtils.ReadBool(bytes, ref offset));
        Assert.Equal(9, offset);
    }

    /// <summary>
    /// An int at 5 would need bytes 5 to 8 of an 8-byte array, and int.MaxValue catches a bounds
    /// check that overflows when it adds the size.
    /// </summary>
    [Theory]
    [InlineData(5)]
    [InlineData(-1)]
    [InlineData(int.MaxValue)]
    [InlineData(int.MinValue)]
    public void Outside_the_array_nothing_is_read_written_or_advanced(int start)
    {
        var bytes = new byte[] { 9, 9, 9, 9, 9, 9, 9, 9 };
        var offset = start;
        Assert.Equal(0, ByteUtils.ReadInt(bytes, ref offset));
        Assert.Equal(0, ByteUtils.ReadInt(null, ref offset));
        ByteUtils.WriteInt(bytes, 1, ref offset);
        Assert.Equal(start, offset);
        Assert.All(bytes, b => Assert.Equal(9, b));

        var end = bytes.Length;
        ByteUtils.WriteBool(bytes, true, ref end);
        Assert.False(ByteUtils.ReadBool(bytes, ref end));
        Assert.Equal(bytes.Length, end);
    }
}
