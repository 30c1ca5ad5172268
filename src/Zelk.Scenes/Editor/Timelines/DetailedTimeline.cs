namespace Zelk.Scenes;

/// <summary>The seconds around the cursor, below the numbers of their bars. The track's turns stand beneath.</summary>
internal static class DetailedTimeline
{
    private const float NumbersTop = 28f, NumbersHeight = 12f, Top = 40f, Height = 70f;

    public static void AddTo(RectTransform editor)
    {
        var ground = TimelineGround.AddTo(editor);
        var strip = editor.Strip("Detailed timeline", Top, Height);
        var timeline = strip.SceneObject.Add<DetailedTimelineUI>();
        timeline.background = ground.SceneObject;
        timeline.spectrum = ground.Strip("Waveform", Top, Height).SceneObject.Add<RawImage>();
        timeline.spectrum.RaycastTarget = false;
        timeline.ToggleSpectrum();

        timeline.barNumberColor = new Color(0.72f, 0.7f, 0.9f);
        timeline.detailedTimelineTextBar = AddTextBar(strip, "Bar numbers", NumbersTop - Top, NumbersHeight, 9f);
        timeline.lyricsTextBar = AddTextBar(strip, "Lyrics", 0f, Height, 11f);
    }

    /// <summary>Its labels start right beside their lines.</summary>
    private static DetailedTimelineTextBar AddTextBar(RectTransform strip, string name, float top, float height, float size)
    {
        const float gap = 3f;
        var bar = strip.Strip(name, top, height);
        var label = bar.Box("Label", 0f, height, anchor: new Vector2(0f, 0.5f));
        label.SceneObject.Add<DetailedTimelineText>();
        var text = label.Fill("Text", left: gap).SceneObject.Add<CustomUIText>();
        (text.FontName, text.FontSize, text.Alignment, text.Wraps) = ("Main", size, TextAlignment.CaplineLeft, false);
        (text.RichText, text.RaycastTarget) = (false, false);
        return bar.SceneObject.Add<DetailedTimelineTextBar>();
    }
}
