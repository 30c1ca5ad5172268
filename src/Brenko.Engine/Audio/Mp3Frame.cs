/*
 * Reads the header of an MP3 frame in place and hands out the bits behind it. TryMoveTo loads the
 * four header bytes into one number, and the properties work out their values from it whenever
 * they are asked. They can be relied on only after it has returned true, since it keeps the table
 * indexes in range. ReadBits then moves forward through the frame, and Reset takes it back to just
 * behind the header.
 */
using System.Buffers.Binary;
using NLayer;

namespace Brenko.Engine;

/// <summary>One frame of an MP3 file, as the decoder library reads it. Moved from frame to frame.</summary>
internal sealed class Mp3Frame(byte[] file) : IMpegFrame
{
    private const int HeaderBytes = 4;

    private static readonly int[] BitRates1 =
        [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
    private static readonly int[] BitRates2 =
        [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160];
    private static readonly int[] SampleRates1 = [44_100, 48_000, 32_000];

    private uint _header;
    /// <summary>
    /// Counted from the first bit of the frame, header included.
    /// </summary>
    private int _bit;

    public int Offset { get; private set; }

    public MpegVersion Version => (_header >> 19 & 3) switch
    {
        3 => MpegVersion.Version1,
        2 => MpegVersion.Version2,
        0 => MpegVersion.Version25,
        _ => MpegVersion.Unknown,
    };

    public MpegLayer Layer => (_header >> 17 & 3) == 1 ? MpegLayer.LayerIII : MpegLayer.Unknown;

    /// <summary>
    /// The bit is inverted: 0 means that two bytes of checksum follow the header, which Reset
    /// skips.
    /// </summary>
    public bool HasCrc => (_header >> 16 & 1) == 0;

    public int BitRateIndex => (int)(_header >> 12 & 15);

    public int BitRate => (Version == MpegVersion.Version1 ? BitRates1 : BitRates2)[BitRateIndex] * 1000;

    public int SampleRateIndex => (int)(_header >> 10 & 3);

    /// <summary>
    /// The table holds the rates of version 1; the others halve or quarter them, so 44,100 becomes
    /// 22,050 or 11,025.
    /// </summary>
    public int SampleRate => SampleRates1[SampleRateIndex] / Version switch
    {
        MpegVersion.Version1 => 1,
        MpegVersion.Version2 => 2,
        _ => 4,
    };

    public MpegChannelMode ChannelMode => (MpegChannelMode)(_header >> 6 & 3);

    public int ChannelModeExtension => (int)(_header >> 4 & 3);

    public int Channels => ChannelMode == MpegChannelMode.Mono ? 1 : 2;

    public bool IsCopyrighted => (_header >> 3 & 1) == 1;

    public bool IsCorrupted => false;

    public int SampleCount => Version == MpegVersion.Version1 ? 1152 : 576;

    /// <summary>
    /// In bytes, header included, rounded down before the padding byte is added: 1152 samples at
    /// 128,000 bits and 44,100 Hz give 144 * 128,000 / 44,100 = 417, or 418 with padding.
    /// </summary>
    public int FrameLength => SampleCount / 8 * BitRate / SampleRate + (int)(_header >> 9 & 1);

    /// <summary>Where the sound begins: behind the numbers that describe it.</summary>
    public int SideInfoBytes => (Version == MpegVersion.Version1, Channels) switch
    {
        (true, 2) => 32,
        (false, 1) => 9,
        _ => 17,
    };

    /// <summary>False when there is no whole frame at that place.</summary>
    public bool TryMoveTo(int offset)
    {
        if (offset < 0 || offset + HeaderBytes > file.Length) return false;
        // From here on the old frame is gone even if the result is false; IsFrame in the decoder
        // therefore moves back after it has looked ahead.
        _header = BinaryPrimitives.ReadUInt32BigEndian(file.AsSpan(offset));
        Offset = offset;
        Reset();
        // FrameLength has to come last: it looks up both tables, where index 3 or 15 would throw,
        // and bit rate 0 would give no length.
        return _header >> 21 == 0x7FF && Layer == MpegLayer.LayerIII && Version != MpegVersion.Unknown &&
            SampleRateIndex != 3 && BitRateIndex is not (0 or 15) && offset + FrameLength <= file.Length;
    }

    public void Reset() => _bit = (HeaderBytes + (HasCrc ? 2 : 0)) * 8;

    public int ReadBits(int bitCount)
    {
        var end = FrameLength * 8;
        var value = 0;
        for (; bitCount > 0 && _bit < end; bitCount--, _bit++)
            value = value << 1 | file[Offset + (_bit >> 3)] >> (7 - (_bit & 7)) & 1;
        // Bits beyond the end of the frame read as 0: if 8 are wanted and only 101 is left, the
        // result is 10100000.
        return value << bitCount;
    }
}
