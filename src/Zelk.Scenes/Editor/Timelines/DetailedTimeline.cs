/*
 * Builds the detailed timeline under the given rect and hands its parts and colours to one
 * DetailedTimelineUI. AddTo first makes the ground, which carries the waveform, then a strip at
 * the same top and height for what lies over it. Cursor, bar buttons, numbers, fault text and
 * lyrics go into that strip in this order, so later ones are drawn over earlier ones.
 */
namespace Zelk.Scenes;

/// <summary>The seconds around the cursor, below the numbers of their bars. The track's turns stand beneath.</summary>
internal static class DetailedTimeline
{
    private const float NumbersTop = 28f, NumbersHeight = 12f;
    private const float Top = TimelineGround.Top, Height = TimelineGround.Height;

    public static void AddTo(RectTransform timelines)
    {
        var ground = TimelineGround.AddTo(timelines);
        var strip = timelines.Strip("Detailed timeline", Top, Height);
        var timeline = strip.SceneObject.Add<DetailedTimelineUI>();
        timeline.background = ground.SceneObject;
        timeline.spectrum = ground.Strip("Waveform", Top, Height).SceneObject.Add<RawImage>();
        timeline.spectrum.RaycastTarget = false;
        // Comes after background and spectrum are assigned, so that the component has both when it
        // is called.
        timeline.ToggleSpectrum();

        var lines = new Color(0.75f, 0.73f, 1f);
        timeline.playheadColor = Color.White;
        timeline.barNumberColor = lines;
        timeline.trackTurnColor = new Color(0.56f, 0.45f, 1f, 0.8f);
        // Bars, ticks and subticks share one hue; the falling opacity keeps finer lines behind
        // coarser ones.
        timeline.barLineColor = lines.WithAlpha(0.55f);
        timeline.tickLineColor = lines.WithAlpha(0.16f);
        timeline.subtickLineColor = lines.WithAlpha(0.04f);
        AddCursor(strip);
        BarButtons.AddTo(strip, timeline);
        // 28 - 40 gives -12, so with a height of 12 the numbers end exactly where the strip
        // begins.
        timeline.detailedTimelineTextBar = AddTextBar(strip, "Bar numbers", NumbersTop - Top, NumbersHeight, 11f);
        timeline.faultText = AddFault(strip);
        // Words lie over notes and sound.
        timeline.lyricsTextBar = AddTextBar(strip, "Lyrics", 0f, Height, 11f, "Main_Outline");
    }

    /// <summary>A mark above the line of the cursor, which never leaves the middle.</summary>
    private static void AddCursor(RectTransform strip)
    {
        const float size = 7f;
        var mark = strip.Box("Cursor", size, size, 0f, size * 0.5f, At.Top);
        // Turning about its middle keeps the diamond centred on the line of the cursor.
        mark.Pivot = At.Middle;
        mark.LocalRotation = Rotation.Euler(0f, 0f, 45f);
        mark.Shape(MenuColor.White, 1f, 0f, 1.8f).RaycastTarget = false;
    }

    /// <summary>Below the cursor, where the selected note is.</summary>
    private static TranslatedText AddFault(RectTransform strip)
    {
        const float width = 380f, height = 16f, size = 12f;
        var place = strip.Box("Fault", width, height, 0f, -16f, At.Bottom);
        place.Pivot = At.Top;
        var text = place.Label("", size, TextAlignment.Center, MenuColor.Alarm);
        // Label has to come first: it puts the CustomUIText on this object, and only then can the
        // font be replaced.
        place.SceneObject.Get<CustomUIText>()!.FontName = "Main_Outline";
        place.Shrink(size);
        return text;
    }

    /// <summary>Its labels start right beside their lines.</summary>
    private static DetailedTimelineTextBar AddTextBar(RectTransform strip, string name, float top, float height, float size, string font = "Main")
    {
        const float gap = 3f;
        var bar = strip.Strip(name, top, height);
        // The label has no width. Its text does not wrap, so it runs out to the right, starting 3
        // beside the line.
        var label = bar.Box("Label", 0f, height, anchor: At.Left);
        label.SceneObject.Add<DetailedTimelineText>();
        var text = label.Fill("Text", left: gap).SceneObject.Add<CustomUIText>();
        text.FontName = font;
        text.FontSize = size;
        text.Alignment = TextAlignment.CaplineLeft;
        text.Wraps = text.RichText = text.RaycastTarget = false;
        return bar.SceneObject.Add<DetailedTimelineTextBar>();
    }
}
