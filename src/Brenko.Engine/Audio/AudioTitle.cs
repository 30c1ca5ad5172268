using System.Buffers.Binary;
using System.Text;

namespace Brenko.Engine;

/// <summary>
/// What a sound file says it is called. Files come from anywhere: whatever is wrong with such a note, it counts as missing.
/// </summary>
public static class AudioTitle
{
    /// <summary>The title stands before the sound, perhaps behind a cover.</summary>
    private const int MostRead = 16 << 20;
    private const int LongestTitle = 100;

    /// <returns>One line without blanks around it; none where the file has no title, or can't be read.</returns>
    public static string? Read(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            var head = new byte[Math.Min(file.Length, MostRead)];
            file.ReadExactly(head);
            return Find(head);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <param name="file">Its beginning, which changes.</param>
    public static string? Find(byte[] file)
    {
        try
        {
            return Clean(file.AsSpan().StartsWith("OggS"u8) ? FindInVorbis(new OggPackets(file).Comments) : FindInId3(file));
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException or IndexOutOfRangeException)
        {
            // It ends in the midst of something.
            return null;
        }
    }

    private static string? FindInVorbis(ReadOnlySpan<byte> comments)
    {
        const int kind = 7;
        var rest = comments[kind..];
        Take(ref rest);
        for (rest = rest[4..]; rest.Length >= 4;)
        {
            var comment = Take(ref rest);
            if (comment.Length > 6 && Encoding.ASCII.GetString(comment[..6]).Equals("TITLE=", StringComparison.OrdinalIgnoreCase))
                return Encoding.UTF8.GetString(comment[6..]);
        }
        return null;

        static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> rest)
        {
            var length = BinaryPrimitives.ReadInt32LittleEndian(rest);
            var text = rest.Slice(4, length);
            rest = rest[(4 + length)..];
            return text;
        }
    }

    /// <summary>Its versions 2 to 4 differ in how they write names and lengths.</summary>
    private static string? FindInId3(ReadOnlySpan<byte> file)
    {
        const int tagHead = 10, wholeTagIsMarked = 0x80, hasMore = 0x40;
        if (!file.StartsWith("ID3"u8)) return null;
        var (version, flags) = (file[3], file[5]);
        var tag = file.Slice(tagHead, Math.Min(ReadSevenBits(file[6..]), file.Length - tagHead));
        if (version < 4 && (flags & wholeTagIsMarked) != 0) tag = RemoveMarks(tag);
        if (version > 2 && (flags & hasMore) != 0) tag = tag[(version == 3 ? 4 + BinaryPrimitives.ReadInt32BigEndian(tag) : ReadSevenBits(tag))..];
        var (nameLength, head) = version == 2 ? (3, 6) : (4, 10);
        while (tag.Length > head && tag[0] != 0)
        {
            var length = version switch
            {
                2 => tag[3] << 16 | tag[4] << 8 | tag[5],
                3 => BinaryPrimitives.ReadInt32BigEndian(tag[4..]),
                _ => ReadSevenBits(tag[4..]),
            };
            var content = tag.Slice(head, length);
            if (tag[..nameLength].SequenceEqual(version == 2 ? "TT2"u8 : "TIT2"u8))
                return ReadText(version == 4 ? Unwrap(content, tag[9]) : content);
            tag = tag[(head + length)..];
        }
        return null;
    }

    private static ReadOnlySpan<byte> Unwrap(ReadOnlySpan<byte> content, byte flags)
    {
        const int hasLength = 1, isMarked = 2, isPackedOrSecret = 12;
        if ((flags & isPackedOrSecret) != 0) return [];
        if ((flags & hasLength) != 0) content = content[4..];
        return (flags & isMarked) != 0 ? RemoveMarks(content) : content;
    }

    private static string ReadText(ReadOnlySpan<byte> content)
    {
        if (content.IsEmpty) return "";
        var text = content[1..];
        return content[0] switch
        {
            0 => Encoding.Latin1.GetString(text),
            1 when text.StartsWith((ReadOnlySpan<byte>)[0xFE, 0xFF]) => Encoding.BigEndianUnicode.GetString(text[2..]),
            1 => Encoding.Unicode.GetString(text.StartsWith((ReadOnlySpan<byte>)[0xFF, 0xFE]) ? text[2..] : text),
            2 => Encoding.BigEndianUnicode.GetString(text),
            _ => Encoding.UTF8.GetString(text),
        };
    }

    /// <summary>No byte is above 127, so that nothing looks like sound.</summary>
    private static int ReadSevenBits(ReadOnlySpan<byte> bytes) =>
        (bytes[0] & 127) << 21 | (bytes[1] & 127) << 14 | (bytes[2] & 127) << 7 | (bytes[3] & 127);

    /// <summary>For the same reason, a 0 may have been put behind each 255.</summary>
    private static byte[] RemoveMarks(ReadOnlySpan<byte> bytes)
    {
        var clean = new List<byte>(bytes.Length);
        for (var i = 0; i < bytes.Length; i++)
            if (i == 0 || bytes[i] != 0 || bytes[i - 1] != 255) clean.Add(bytes[i]);
        return [.. clean];
    }

    /// <summary>Several titles are parted by a 0: the first one counts.</summary>
    private static string? Clean(string? text)
    {
        if (text == null) return null;
        var title = new StringBuilder();
        foreach (var letter in text.Split('\0')[0].EnumerateRunes())
        {
            if (title.Length >= LongestTitle) break;
            if (letter != Rune.ReplacementChar) title.Append(Rune.IsControl(letter) ? " " : letter.ToString());
        }
        return title.ToString().Trim().Normalize() is { Length: > 0 } clean ? clean : null;
    }
}
