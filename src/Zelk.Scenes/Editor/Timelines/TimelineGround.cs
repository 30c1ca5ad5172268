namespace Zelk.Scenes;

/// <summary>What lies behind both timelines: a dark band over the whole width with a bright lower edge.</summary>
internal static class TimelineGround
{
    private const float EdgeHeight = 1.2f;

    /// <summary>A strip over the whole width, by its distance from the top.</summary>
    public static RectTransform Strip(this Component parent, string name, float top, float height)
    {
        var strip = parent.Fill(name);
        (strip.AnchorMin, strip.OffsetMin, strip.OffsetMax) = (new Vector2(0f, 1f), new Vector2(0f, -top - height), new Vector2(0f, -top));
        // Places along a timeline count from its left end.
        strip.Pivot = new Vector2(0f, 0.5f);
        return strip;
    }

    public static RectTransform AddTo(RectTransform editor)
    {
        var ground = editor.Strip("Timelines' ground", 0f, EditorScene.TimelinesHeight);
        var shape = ground.Shape(MenuColor.Deep, 0f, 0f);
        shape.Color = shape.Color.WithAlpha(0.88f);
        ground.Strip("Edge", EditorScene.TimelinesHeight - EdgeHeight, EdgeHeight).Shape(MenuColor.Edge, 0f, 0f, 1.4f).RaycastTarget = false;
        return ground;
    }
}
