/*
 * Keeps glyph bitmaps in memory and in one file for each font key. For hands out the shared cache
 * of a font, the first TryGet reads its file, Add notes new bitmaps in _unsaved, and SaveAll
 * appends these. The file is a Format number followed by records that each end in a checksum;
 * reading stops at the first bad record and cuts the file there. _gate guards an instance's state
 * and its file, as several jobs may use one cache at once.
 */
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;

namespace Brenko.Engine;

/// <summary>
/// Glyphs that were drawn once, on the disk: a later start reads them instead of drawing them again. A file that is
/// damaged or in use by another program costs nothing but time.
/// </summary>
internal sealed class GlyphCache(string path)
{
    /// <summary>
    /// Changing PixelsPerEm or Spread changes this number, so Read empties files of the old measure
    /// instead of mixing sizes.
    /// </summary>
    private const int Format = 0x32435A47 + (GlyphBitmap.PixelsPerEm << 8) + GlyphBitmap.Spread;
    private const int LargestSide = 512;

    private static readonly ConcurrentDictionary<string, GlyphCache> Open = new();

    private readonly Lock _gate = new();
    private readonly Dictionary<int, GlyphBitmap> _known = [];
    private readonly List<int> _unsaved = [];
    private bool _isRead;

    static GlyphCache() => StaticState.OnReset(Open.Clear);

    public static GlyphCache For(FontOutlines outlines) =>
        Open.GetOrAdd(outlines.Key, static key => new GlyphCache(Paths.Data == "" ? "" : Path.Combine(Paths.Data, "glyphs", key)));

    public static void SaveAll()
    {
        foreach (var cache in Open.Values) cache.Save();
    }

    public bool TryGet(int glyph, [NotNullWhen(true)] out GlyphBitmap? bitmap)
    {
        lock (_gate)
        {
            if (!_isRead) Read();
            return _known.TryGetValue(glyph, out bitmap);
        }
    }

    public void Add(int glyph, GlyphBitmap bitmap)
    {
        lock (_gate)
        {
            if (_known.TryAdd(glyph, bitmap)) _unsaved.Add(glyph);
        }
    }

    private void Save()
    {
        lock (_gate)
        {
            if (_unsaved.Count == 0 || path == "") return;
            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                using var writer = new BinaryWriter(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.None));
                // Opened for appending, the stream starts at the end, so position 0 means a new or
                // emptied file that still needs its header.
                if (writer.BaseStream.Position == 0) writer.Write(Format);
                foreach (var glyph in _unsaved) Write(writer, glyph, _known[glyph]);
                _unsaved.Clear();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"Glyphs can't be kept in {path}: {e.Message}");
                // Given up rather than tried again: the bitmaps stay in _known for this run, and a
                // later start draws them anew.
                _unsaved.Clear();
            }
        }
    }

    private void Read()
    {
        // Set before reading, so a file that fails is not tried again.
        _isRead = true;
        if (path == "" || !File.Exists(path)) return;
        try
        {
            // The end of the last whole record. A bitmap of 10 by 20 takes 12 + 200 + 4 = 216
            // bytes, so after the header and one such record it is 220; with a wrong header it is
            // 0 and the file is emptied.
            long good;
            using (var reader = new BinaryReader(File.OpenRead(path)))
            {
                good = reader.BaseStream.Length >= sizeof(int) && reader.ReadInt32() == Format ? sizeof(int) : 0;
                while (good > 0 && TryRead(reader)) good = reader.BaseStream.Position;
            }
            // What a cut off write left behind goes, so that the next one joins what is whole.
            using var file = new FileStream(path, FileMode.Open, FileAccess.Write, FileShare.None);
            if (file.Length != good) file.SetLength(good);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Glyphs can't be read from {path}: {e.Message}");
        }
    }

    /// <summary>
    /// The order and widths must match TryRead. The length of Pixels isn't written, so it must be
    /// Width * Height.
    /// </summary>
    private static void Write(BinaryWriter writer, int glyph, GlyphBitmap bitmap)
    {
        writer.Write(glyph);
        writer.Write((short)bitmap.Width);
        writer.Write((short)bitmap.Height);
        writer.Write((short)bitmap.Left);
        writer.Write((short)bitmap.Bottom);
        writer.Write(bitmap.Pixels);
        writer.Write(GetChecksum(glyph, bitmap));
    }

    /// <summary>A disk may lose single bits, and they would be seen in every text.</summary>
    private static uint GetChecksum(int glyph, GlyphBitmap bitmap)
    {
        var sum = 2166136261u;
        foreach (var value in (ReadOnlySpan<int>)[glyph, bitmap.Width, bitmap.Height, bitmap.Left, bitmap.Bottom]) Add((uint)value);
        foreach (var pixel in bitmap.Pixels) Add(pixel);
        return sum;

        void Add(uint value) => sum = (sum ^ value) * 16777619u;
    }

    private bool TryRead(BinaryReader reader)
    {
        const int head = sizeof(int) + 4 * sizeof(short), sum = sizeof(uint);
        if (reader.BaseStream.Length - reader.BaseStream.Position < head) return false;
        var glyph = reader.ReadInt32();
        int width = reader.ReadInt16(), height = reader.ReadInt16(), left = reader.ReadInt16(), bottom = reader.ReadInt16();
        if (width is < 0 or > LargestSide || height is < 0 or > LargestSide) return false;
        // At the end of the file ReadBytes returns fewer bytes instead of throwing; then nothing
        // is left for the checksum and the next check refuses the record.
        var pixels = reader.ReadBytes(width * height);
        if (reader.BaseStream.Length - reader.BaseStream.Position < sum) return false;
        var bitmap = new GlyphBitmap(width, height, left, bottom, pixels);
        if (reader.ReadUInt32() != GetChecksum(glyph, bitmap)) return false;
        _known[glyph] = bitmap;
        return true;
    }
}
