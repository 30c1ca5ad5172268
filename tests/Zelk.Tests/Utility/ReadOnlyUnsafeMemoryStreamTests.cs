/*
 * Exercises a stream that reads from a window of pinned memory, checking reads, seeks and the
 * bounds of both.
 */
namespace Zelk.Tests.Utility;

public class ReadOnlyUnsafeMemoryStreamTests
{
    [Fact]
    public void Memory_is_read_from_any_place_and_never_past_its_end()
    {
        // Pinning keeps the garbage collector from moving the array while the stream reads its
        // memory.
        var buffer = GC.AllocateArray<byte>(8, pinned: true);
        for (byte i = 0; i < buffer.Length; i++)
            buffer[i] = i;
        // Positions count from the start of the buffer: reading begins at 1 and ends before 6,
        // which leaves five bytes, read as 4, then 1, then 0.
        using var stream = new ReadOnlyUnsafeMemoryStream(buffer, 1, 6);

        var read = new byte[4];
        Assert.Equal(4, stream.Read(read));
        Assert.Equal([1, 2, 3, 4], read);
        Assert.Equal(1, stream.Read(read));
        Assert.Equal(0, stream.Read(read));
        Assert.Equal(4, stream.Seek(-2, SeekOrigin.End));
        // An unknown origin leaves the position at 4. Seeking on to 4 + 5 = 9 passes the end
        // without an error, and only the read then yields nothing.
        Assert.Equal(4, stream.Seek(9, (SeekOrigin)7));
        Assert.Equal(9, stream.Seek(5, SeekOrigin.Current));
        Assert.Equal(0, stream.Read(read));
        Assert.Throws<ArgumentOutOfRangeException>(() => stream.Position = -1);
        Assert.Throws<ArgumentOutOfRangeException>(() => new ReadOnlyUnsafeMemoryStream(buffer, 0, 9));
    }
}
