/*
 * Checks how AudioTitle finds the title in Ogg Vorbis and ID3 files that the tests build byte by
 * byte. Write picks the format by its name, with the last digit as the ID3 version, and puts a
 * cover before the title, so that a reader has to skip it. Number, Comments and WriteOgg supply
 * the length fields and the pages.
 */
using System.Buffers.Binary;
using System.Text;

namespace Zelk.Tests.Audio;

public sealed class AudioTitleTests
{
    [Theory]
    [InlineData("Vorbis", "Ночь", "Ночь")]
    [InlineData("Vorbis", "", null)]
    [InlineData("ID3 2", "Blue Hour", "Blue Hour")]
    [InlineData("ID3 3", "夜の道", "夜の道")]
    [InlineData("ID3 4", "夜の道", "夜の道")]
    [InlineData("ID3 4", " Two\nlines\0Another ", "Two lines")]
    [InlineData("ID3 4", " \t ", null)]
    public void A_sound_file_says_what_it_is_called(string kind, string written, string? title) =>
        Assert.Equal(title, AudioTitle.Find(Write(kind, written)));

    [Fact]
    public void Titles_of_any_length_and_bytes_do_no_harm()
    {
        Assert.InRange(AudioTitle.Find(Write("ID3 4", new string('x', 100_000)))!.Length, 50, 100);
        Assert.Null(AudioTitle.Read(Path.GetTempPath()));
        var random = new Random(5);
        foreach (var kind in new[] { "Vorbis", "ID3 2", "ID3 3", "ID3 4" })
            for (var i = 0; i < 5000; i++)
            {
                var file = Write(kind, "Blue Hour");
                // The first four bytes stay, so the format mark is intact and the damage lands
                // behind it. The result is dropped, since only an exception can fail here.
                for (var changes = random.Next(1, 6); changes > 0; changes--) file[random.Next(4, Math.Min(file.Length, 200))] = (byte)random.Next(256);
                AudioTitle.Find(file[..random.Next(file.Length)]);
            }
    }

    /// <summary>Behind a cover, as most files have one.</summary>
    private static byte[] Write(string kind, string title)
    {
        var cover = new byte[300];
        if (kind == "Vorbis") return WriteOgg([3, .. "vorbis"u8, .. Comments("Somebody", "COVER=" + Encoding.ASCII.GetString(cover), "title=" + title), 1]);
        var version = kind[^1] - '0';
        // The leading byte names the encoding: 0 for Latin-1, 1 for UTF-16 with a byte order mark,
        // 3 for UTF-8.
        byte[] text = version switch
        {
            2 => [0, .. Encoding.Latin1.GetBytes(title)],
            3 => [1, 0xFF, 0xFE, .. Encoding.Unicode.GetBytes(title)],
            _ => [3, .. Encoding.UTF8.GetBytes(title)],
        };
        // Version 2 has three-letter names, three-byte sizes and no flags. Versions 3 and 4 have
        // two flag bytes, and 4 puts only 7 bits into each size byte.
        byte[] frames = version == 2
            ? [.. "PIC"u8, .. Number(300, 8)[1..], .. cover, .. "TT2"u8, .. Number(text.Length, 8)[1..], .. text]
            : [.. "APIC"u8, .. Number(300, version == 4 ? 7 : 8), 0, 0, .. cover, .. "TIT2"u8, .. Number(text.Length, version == 4 ? 7 : 8), 0, 0, .. text];
        return [.. "ID3"u8, (byte)version, 0, 0, .. Number(frames.Length + 50, 7), .. frames, .. new byte[50]];
    }

    /// <summary>
    /// Highest part first: 300 becomes 0, 0, 1, 44 with 8 bits per byte and 0, 0, 2, 44 with 7.
    /// </summary>
    private static byte[] Number(int value, int bits) =>
        [(byte)(value >> 3 * bits & (1 << bits) - 1), (byte)(value >> 2 * bits & (1 << bits) - 1), (byte)(value >> bits & (1 << bits) - 1), (byte)(value & (1 << bits) - 1)];

    private static byte[] Comments(string writer, params string[] comments)
    {
        var all = new List<byte>();
        Add(writer);
        all.AddRange(BitConverter.GetBytes(comments.Length));
        foreach (var comment in comments) Add(comment);
        return [.. all];

        void Add(string text)
        {
            var bytes = Encoding.UTF8.GetBytes(text);
            all.AddRange(BitConverter.GetBytes(bytes.Length));
            all.AddRange(bytes);
        }
    }

    /// <summary>The comments go on from one page to the next.</summary>
    private static byte[] WriteOgg(byte[] comments)
    {
        var rest = comments[255..];
        // A segment below 255 ends a packet, even one of 0. For "Blue Hour" the comments take 353
        // bytes, so 98 are left for this page, followed by two packets of one byte.
        byte[] lengths = [.. Enumerable.Repeat((byte)255, rest.Length / 255), (byte)(rest.Length % 255), 1, 1];
        return [.. Page(0, [7]), 1, .. "vorbis"u8, .. Page(0, [255]), .. comments[..255], .. Page(1, lengths), .. rest, 5, 0];

        static byte[] Page(byte flags, byte[] segments)
        {
            var head = new byte[27];
            "OggS"u8.CopyTo(head);
            (head[5], head[26]) = (flags, (byte)segments.Length);
            BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(14), 7);
            return [.. head, .. segments];
        }
    }
}
