/*
 * Serves a block of memory as a seekable stream, through a raw pointer and a position that reading
 * and seeking share. Seek goes through the Position setter, which rejects negative places but
 * permits ones past the end; Read then returns 0. The length is fixed at construction, and writing
 * throws.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Brenko.Utility;

/// <summary>
/// Reads memory that somebody else owns, without copying it first. The buffer must stay alive and unmoved meanwhile.
/// </summary>
public sealed unsafe class ReadOnlyUnsafeMemoryStream : Stream
{
    private readonly byte* _ptr;
    private readonly int _length;
    private int _position;

    public ReadOnlyUnsafeMemoryStream(ReadOnlySpan<byte> buffer, int offset, int count)
    {
        // As an unsigned number a negative count becomes huge, so this one test rejects it too.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)count, (uint)buffer.Length, nameof(count));
        // The garbage collector does not follow this pointer, so a managed array must stay pinned
        // while the stream is in use.
        _ptr = (byte*)Unsafe.AsPointer(ref MemoryMarshal.GetReference(buffer));
        // Counted from the start of the buffer, not from the offset: offset 4 and count 10 leave 6
        // bytes to read.
        _length = count;
        Position = offset;
    }

    public override bool CanRead => true;

    public override bool CanSeek => true;

    public override bool CanWrite => false;

    public override long Length => _length;

    public override long Position
    {
        get => _position;
        set
        {
            ArgumentOutOfRangeException.ThrowIfNegative(value);
            _position = checked((int)value);
        }
    }

    public override void Flush()
    {
    }

    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => offset,
        SeekOrigin.Current => _position + offset,
        SeekOrigin.End => _length + offset,
        _ => _position,
    };

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer)
    {
        // Past the end the difference is negative; raising it to 0 keeps the span's length valid.
        var count = Math.Min(Math.Max(_length - _position, 0), buffer.Length);
        new ReadOnlySpan<byte>(_ptr + _position, count).CopyTo(buffer);
        _position += count;
        return count;
    }

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();
}
