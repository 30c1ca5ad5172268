namespace Zelk.Scenes;

/// <summary>The seconds around the cursor.</summary>
internal static class DetailedTimeline
{
    private const float Top = 38f, Height = 80f;

    public static void AddTo(RectTransform editor)
    {
        var strip = editor.Fill("Detailed timeline");
        (strip.AnchorMin, strip.OffsetMin, strip.OffsetMax) = (new Vector2(0f, 1f), new Vector2(0f, -Top - Height), new Vector2(0f, -Top));
        strip.Pivot = new Vector2(0f, 0.5f);
        strip.SceneObject.Add<DetailedTimelineUI>();
    }
}
