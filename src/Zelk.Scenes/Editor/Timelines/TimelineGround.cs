namespace Zelk.Scenes;

/// <summary>What lies behind both timelines: a dark band over the whole width, with a lane for each of them.</summary>
internal static class TimelineGround
{
    public const float SongTop = 6f, SongHeight = 18f, Top = 40f, Height = 70f;

    private const float EdgeHeight = 1.2f;

    /// <summary>The strip of the whole song begins before it and goes on behind it.</summary>
    private const float SongStart = 0.1f / 1.2f;

    public static RectTransform AddTo(RectTransform timelines)
    {
        var ground = timelines.Strip("Timelines' ground", 0f, EditorScene.TimelinesHeight);
        ground.Shape(MenuColor.Deep, 0f, 0f);
        ground.Strip("Edge", EditorScene.TimelinesHeight - EdgeHeight, EdgeHeight).Shape(MenuColor.Edge, 0f, 0f, 1.6f).RaycastTarget = false;
        var song = ground.Strip("Song", SongTop, SongHeight);
        song.Take(Area.Of(song).Across(SongStart, 1f - SongStart));
        AddLane(song, 3f);
        AddLane(ground.Strip("Lane", Top, Height), 0f);
        return ground;
    }

    /// <summary>A strip over the whole width, by its distance from the top. Places along it count from its left end.</summary>
    public static RectTransform Strip(this Component parent, string name, float top, float height)
    {
        var strip = parent.Box(name, 0f, 0f, anchor: At.Left);
        strip.Take(Area.Top(height, top));
        return strip;
    }

    /// <summary>A little brighter than the rest: here things lie.</summary>
    private static void AddLane(RectTransform lane, float radius)
    {
        var shape = lane.Shape(MenuColor.Edge, radius, 0f);
        shape.Color = shape.Color.WithAlpha(0.16f);
        shape.RaycastTarget = false;
    }
}
