/*
 * Turns requested glyphs into pictures on shared pages. Request puts a glyph into _wanted and
 * starts jobs; Draw takes glyphs from there, reads each from GlyphCache or makes it, and puts the
 * bitmap into _made; Receive, hooked into the frame loop, empties _made through Place and raises
 * Arrived. The two queues carry glyphs between the threads; the dictionary and the lists of pages
 * and jobs have no lock, so they belong to the main thread.
 */
using System.Collections.Concurrent;

namespace Brenko.Engine;

/// <summary>
/// The pictures of all glyphs of all fonts, on a few shared pages, so that texts of many fonts are drawn together. Jobs
/// make the pictures; the main thread puts them on the pages once a frame.
/// </summary>
public static class GlyphAtlas
{
    private static readonly Dictionary<(FontOutlines, int), Glyph> Glyphs = [];
    private static readonly List<GlyphPage> PageList = [];
    private static readonly List<Task> Jobs = [];
    private static readonly int MostJobs = Math.Clamp(Environment.ProcessorCount / 2, 1, 4);
    private static ConcurrentQueue<Glyph> _wanted = new();
    private static ConcurrentQueue<(Glyph Glyph, GlyphBitmap Bitmap)> _made = new();

    static GlyphAtlas()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            // Running jobs hold the queues they were started with, so they empty the old one.
            // Waiting for them before _made is replaced drops their last results with it.
            _wanted = new ConcurrentQueue<Glyph>();
            Task.WaitAll(Jobs);
            _made = new ConcurrentQueue<(Glyph, GlyphBitmap)>();
            Jobs.Clear();
            Glyphs.Clear();
            PageList.Clear();
            Arrived = null;
            Hook();
        });
    }

    /// <summary>Glyphs that texts have waited for are on their pages now.</summary>
    internal static event Action? Arrived;

    public static int PageCount => PageList.Count;

    public static Texture GetPage(int index) => PageList[index].Texture;

    /// <summary>Waits until everything that was asked for is drawn.</summary>
    public static void FinishNow()
    {
        // A job may leave its loop just before a glyph is asked for, so this goes round until
        // nothing waits and no job runs; then Receive finds all the pictures.
        while (!_wanted.IsEmpty || Jobs.Exists(static j => !j.IsCompleted))
        {
            StartJobs();
            Task.WaitAll(Jobs);
        }
        Receive();
    }

    internal static Glyph Get(FontOutlines outlines, int index)
    {
        if (!Glyphs.TryGetValue((outlines, index), out var glyph)) Glyphs[(outlines, index)] = glyph = new Glyph(outlines, index);
        return glyph;
    }

    internal static void Request(Glyph glyph)
    {
        glyph.IsRequested = true;
        _wanted.Enqueue(glyph);
        StartJobs();
    }

    private static void StartJobs()
    {
        Jobs.RemoveAll(static j => j.IsCompleted);
        // No more jobs than glyphs waiting: with 10 waiting, room for 4 jobs and 1 running, 3
        // start; with 1 waiting and 1 running, none does.
        while (Jobs.Count < Math.Min(MostJobs, _wanted.Count))
        {
            var (wanted, made) = (_wanted, _made);
            Jobs.Add(Task.Run(() => Draw(wanted, made)));
        }
    }

    private static void Draw(ConcurrentQueue<Glyph> wanted, ConcurrentQueue<(Glyph, GlyphBitmap)> made)
    {
        while (wanted.TryDequeue(out var glyph))
        {
            var cache = GlyphCache.For(glyph.Outlines);
            try
            {
                if (!cache.TryGet(glyph.Index, out var bitmap))
                    cache.Add(glyph.Index, bitmap = glyph.Outlines.MakeBitmap(glyph.Index));
                made.Enqueue((glyph, bitmap));
            }
            catch (Exception e)
            {
                Log.Exception(e, $"glyph {glyph.Index} of {glyph.Outlines}");
                // An empty picture still makes the glyph ready, so it doesn't stay pending. A
                // failed drawing isn't cached, so a later start tries again.
                made.Enqueue((glyph, GlyphBitmap.Empty));
            }
        }
        GlyphCache.SaveAll();
    }

    private static void Receive()
    {
        // What was asked for while the last job was only saving still waits for one.
        if (!_wanted.IsEmpty) StartJobs();
        if (_made.IsEmpty) return;
        while (_made.TryDequeue(out var next)) Place(next.Glyph, next.Bitmap);
        Arrived?.Invoke();
    }

    private static void Place(Glyph glyph, GlyphBitmap bitmap)
    {
        glyph.IsReady = true;
        if (bitmap.Width == 0) return;
        if (PageList.Count == 0) PageList.Add(new GlyphPage(0));
        // Only the newest page is tried; room left on older ones stays unused.
        if (!PageList[^1].TryAdd(bitmap, out var place))
        {
            PageList.Add(new GlyphPage(PageList.Count));
            if (!PageList[^1].TryAdd(bitmap, out place)) return;
        }
        const float size = GlyphPage.Size, em = GlyphBitmap.PixelsPerEm;
        const int margin = GlyphBitmap.Spread;
        glyph.AtlasIndex = PageList.Count - 1;
        glyph.Uv = new Rect(place.x / size, place.y / size, bitmap.Width / size, bitmap.Height / size);
        // With a margin of 8, a bitmap of 40 by 50 placed at (1, 1) gives a box at (9, 9) of 24 by
        // 34, while Uv keeps the margin.
        glyph.Rect = new RectInt(place.x + margin, place.y + margin, bitmap.Width - 2 * margin, bitmap.Height - 2 * margin);
        glyph.Offset = new Vector2(bitmap.Left, bitmap.Bottom) / em;
        glyph.Size = new Vector2(bitmap.Width, bitmap.Height) / em;
    }

    private static void Hook() => FrameLoop.Add(FramePhase.Continue, Receive);
}
