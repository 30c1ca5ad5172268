namespace Zelk.Scenes;

/// <summary>The whole song, as wide as the screen.</summary>
internal static class FullTimeline
{
    private const float Top = 6f, Height = 26f;

    public static void AddTo(RectTransform editor)
    {
        var strip = editor.Fill("Full timeline");
        (strip.AnchorMin, strip.OffsetMin, strip.OffsetMax) = (new Vector2(0f, 1f), new Vector2(0f, -Top - Height), new Vector2(0f, -Top));
        strip.Pivot = new Vector2(0f, 0.5f);
        strip.SceneObject.Add<FullTimelineUI>();
    }
}
