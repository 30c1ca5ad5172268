using System.Buffers.Binary;
using NVorbis;
using NVorbis.Contracts;

namespace Brenko.Engine;

/// <summary>
/// The packets of the first Vorbis stream in an Ogg file, cut out of their pages once, so that any of them can be
/// reached at once. It takes the place of the decoder library's own reader, whose seeking lands on wrong frames and
/// at times never ends.
/// </summary>
internal sealed class OggPackets : NVorbis.Contracts.IPacketProvider
{
    private const int HeaderPackets = 3;
    private const int PageHeader = 27;

    // Nobody needs title and artist to decode, and their lengths are not to be trusted: the decoder gets an empty list.
    private static readonly byte[] NoComments = [3, .. "vorbis"u8, 0, 0, 0, 0, 0, 0, 0, 0, 1];

    // The file itself: its packets have moved up, each to the end of the one before.
    private readonly byte[] _data;
    private readonly List<int> _ends = [];

    // The stream's own count of frames at the end of a packet; only the last one of a page has it.
    private readonly List<long> _granules = [];
    private long[]? _starts;
    private int _next;
    private Packet? _peeked;

    public OggPackets(byte[] file)
    {
        _data = file;
        ReadPages(file);
        if (_ends.Count <= HeaderPackets) throw new InvalidDataException("There is no Vorbis sound in the file.");
    }

    public bool CanSeek => true;

    public int StreamSerial { get; private set; }

    /// <summary>Title, artist and whatever else somebody wrote down.</summary>
    public ReadOnlySpan<byte> Comments => _data.AsSpan(_ends[0], _ends[1] - _ends[0]);

    /// <summary>
    /// What the file claims, or what its packets really give once these were counted: a damaged file may lack some.
    /// </summary>
    public long GetGranuleCount()
    {
        var claimed = Math.Max(0, _granules.FindLast(static g => g >= 0));
        return _starts == null ? claimed : Math.Min(claimed, _starts[^1]);
    }

    public IPacket? GetNextPacket()
    {
        var packet = PeekNextPacket();
        _peeked = null;
        if (packet != null) _next++;
        return packet;
    }

    public IPacket? PeekNextPacket() => _next < _ends.Count ? _peeked ??= MakePacket(_next) : null;

    /// <summary>Goes to the packet that holds the frame, less some packets before it that only warm up the decoder.</summary>
    public long SeekTo(long granulePos, int preRoll, GetPacketGranuleCount getPacketGranuleCount)
    {
        _peeked = null;
        _starts ??= FindStarts(getPacketGranuleCount);
        // The first packet gives no sound of its own: frame 0 is in the second.
        int packet = 1, last = _starts.Length - 2;
        while (packet < last)
        {
            var middle = (packet + last + 1) / 2;
            if (_starts[middle] <= granulePos) packet = middle;
            else last = middle - 1;
        }
        _next = HeaderPackets + (granulePos == 0 ? 0 : packet - preRoll);
        return _starts[packet];
    }

    /// <summary>The first frame that each packet of sound gives, and the end of the last.</summary>
    private long[] FindStarts(GetPacketGranuleCount count)
    {
        var starts = new long[_ends.Count - HeaderPackets + 1];
        for (var i = 2; i < starts.Length; i++) starts[i] = starts[i - 1] + count(MakePacket(HeaderPackets + i - 1));
        return starts;
    }

    /// <summary>
    /// No packet tells where the stream ends: the library would cut the last one by where it was before a seek, and then
    /// read on without end. Who reads knows the number of frames.
    /// </summary>
    private Packet MakePacket(int index)
    {
        if (index == 1) return new Packet(NoComments, 0, NoComments.Length);
        var start = index == 0 ? 0 : _ends[index - 1];
        return new Packet(_data, start, _ends[index] - start);
    }

    private void ReadPages(ReadOnlySpan<byte> file)
    {
        var length = 0;
        int? serial = null;
        while (file.IndexOf("OggS"u8) is var start and >= 0 && start + PageHeader <= file.Length)
        {
            var page = file[start..];
            var segments = page[PageHeader..Math.Min(PageHeader + page[26], page.Length)];
            var body = page[(PageHeader + segments.Length)..];
            var size = Math.Min(Sum(segments), body.Length);
            var pageSerial = BinaryPrimitives.ReadInt32LittleEndian(page[14..]);
            if (body.StartsWith("\u0001vorbis"u8)) serial ??= pageSerial;
            // Packets move up over the head of their page.
            if (serial == pageSerial)
                AddPage((page[5] & 1) != 0, BinaryPrimitives.ReadInt64LittleEndian(page[6..]), segments.ToArray(), body[..size], ref length);
            file = body[size..];
        }
        StreamSerial = serial ?? 0;
    }

    private void AddPage(bool continues, long granule, byte[] segments, ReadOnlySpan<byte> body, ref int length)
    {
        var lastEnd = _ends.Count == 0 ? 0 : _ends[^1];
        // Half a packet whose other half is lost is no packet.
        var skips = continues && length == lastEnd;
        if (!continues) length = lastEnd;
        var before = _ends.Count;
        foreach (var segment in segments)
        {
            if (segment > body.Length) return;
            if (!skips)
            {
                body[..segment].CopyTo(_data.AsSpan(length));
                length += segment;
            }
            body = body[segment..];
            if (segment == 255) continue;
            if (!skips)
            {
                _ends.Add(length);
                _granules.Add(-1);
            }
            skips = false;
        }
        if (_ends.Count > before) _granules[^1] = granule;
    }

    private static int Sum(ReadOnlySpan<byte> segments)
    {
        var sum = 0;
        foreach (var segment in segments) sum += segment;
        return sum;
    }

    private sealed class Packet(byte[] data, int start, int length) : DataPacket
    {
        private int _read;

        protected override int TotalBits => length * 8;

        protected override int ReadNextByte() => _read < length ? data[start + _read++] : -1;

        public override void Reset()
        {
            _read = 0;
            base.Reset();
        }
    }
}
